/*
 * Picks the one offer that the banner names and writes it with an optional icon. Refresh tests the
 * first purchase bonus before the running sale, then chooses by sale type, and each offer that can
 * be named ends in Show. A sale whose details can't be resolved hides the whole banner instead of
 * showing half a sentence.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One line on what comes with a purchase today.</summary>
public sealed class SaleBanner : Component
{
    public Image saleIcon = null!;
    public Label saleText = null!;

    public void Refresh()
    {
        var sale = SettingsManager.Instance.liveOps;
        // The first purchase bonus wins over any sale, so a player who has it doesn't see the sale
        // of the day.
        if (Configuration.HasFirstPurchaseBonus(UserManager.Instance.user, SharedManager.CurrentTime()))
        {
            Show("{0} on first purchase of any valid pack!", "10% Free Vorazir".Translate(),
                SpriteDesign.ByKey("iconCash"));
            return;
        }
        // The "when" conditions carry the checks: a character, room or item whose design isn't
        // found matches no case and lands in the default.
        switch (sale.SaleType)
        {
            case SaleType.Character when Designs.Find<CharacterDesign>(sale.SaleArgument) is { } crew:
                ShowFree(crew.CharacterDesignName, icon: null);
                break;
            case SaleType.Room when Designs.Find<RoomDesign>(sale.SaleArgument) is { } room:
                ShowFree(room.RoomName, icon: null);
                break;
            case SaleType.Item when Designs.Find<ItemDesign>(sale.SaleArgument) is { } item:
                ShowFree(item.ItemDesignName, item.ImageSprite);
                break;
            case SaleType.FleetGift when sale.GoodsWith() is { } gift:
                // The number of gifts may depend on the pack. The text doesn't name it then.
                var what = string.IsNullOrWhiteSpace(sale.SaleRewardString)
                    ? "{0} Free {1}".Filled(gift.Written, gift.GetRewardName())
                    : "Free {0}".Filled(gift.GetRewardName());
                Show("{0} to your Fleet on purchase of any valid pack!", what, gift.GetSpriteForReward());
                break;
            // A percentage goes before a fixed amount, so the order of the two bonus cases
            // matters. An argument of 20 with a quantity of 500 reads "20% Free", and only an
            // argument of 0 lets the 500 through. With both at 0 the default applies.
            case SaleType.Bonus when sale.SaleArgument != 0:
                Show("{0} on purchase of any valid pack!",
                    "{0}% Free {1}".Filled(sale.SaleArgument, "Vorazir".Translate()), SpriteDesign.ByKey("iconCash"));
                break;
            case SaleType.Bonus when sale.SaleQuantity > 0:
                Show("{0} on purchase of any valid pack!",
                    "{0} Free {1}".Filled(sale.SaleQuantity, "Vorazir".Translate()), SpriteDesign.ByKey("iconCash"));
                break;
            default:
                // Nobody knows what the sale brings.
                Object.Active = false;
                break;
        }

        void ShowFree(string name, SpriteDesign? icon) =>
            Show("{0} on purchase of any valid pack!", "Free {0}".Filled(name), icon);
    }

    private void Show(string line, string what, SpriteDesign? icon)
    {
        // Crew and rooms pass no icon, so the image is switched off for them and on again for the
        // next offer that has one.
        saleIcon.Object.Active = icon != null;
        saleIcon.SetImageSprite(icon);
        saleText.Text = line.Filled($"<color=yellow>{what}</color>");
    }
}
