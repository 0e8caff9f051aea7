/*
 * Shows a purchase on the bank's sheet: the content ties the sheet's parts to their names, `Show`
 * fills them for one product, and `ShowPaid` reveals the confirmation.
 */
#include "platform/store/bank_sheet.h"

namespace Corvane {

void BankSheet::Describe(engine::Type<BankSheet>& type) {
  // Brings in the panel's calls "Choose" and "Leave".
  type.Base<Panel>()
      .Field("picture", &BankSheet::picture)
      .Field("title", &BankSheet::title)
      .Field("description", &BankSheet::description)
      .Field("price", &BankSheet::price)
      .Field("money", &BankSheet::money)
      .Field("left", &BankSheet::left)
      .Field("enough", &BankSheet::enough)
      .Field("tooLittle", &BankSheet::tooLittle)
      .Field("paid", &BankSheet::paid)
      .Field("tomorrow", &BankSheet::tomorrow)
      .Field("payButton", &BankSheet::payButton);
}

void BankSheet::Show(const Product& product, const engine::Decimal& inPurse, const engine::Decimal& moneyADay) {
  picture->SetSprite(product.picture);
  title->SetTerm(product.TitleTerm());
  description->SetTerm(product.DescriptionTerm());
  price->SetText(product.price.Text());
  money->SetText(inPurse.Text());
  // The exact price is enough: 500 in the purse for a price of 500 leaves 0. With 140 for a price
  // of 200, `left` shows -60 and the button is off.
  const bool canPay = inPurse >= product.price;
  left->SetText((inPurse - product.price).Text());
  enough->SetActive(canPay);
  tooLittle->SetActive(!canPay);
  payButton->interactable = canPay;
  tomorrow->Set("MONEY", moneyADay.Text());
}

void BankSheet::ShowPaid() { paid->SetActive(true); }

}  // namespace Corvane
