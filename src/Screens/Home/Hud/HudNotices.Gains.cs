/*
 * Shows things the player has gained as objects that fly to the place where they are counted or
 * kept. The public methods choose the picture, the container and the target, and Fly or FlyCrew
 * then builds the object, gives it a FloatTargetAnimate and adds the sparks. For a purchase the
 * pack starts without a delay, and a sale's bonus follows later, so that the two are seen one
 * after the other.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What was made or bought is shown and flies to where it is kept.</summary>
public sealed partial class HudNotices
{
    private const float Enlarged = 1.35f, PackSize = 0.8f;
    private const double BonusDelay = 1.5, CrewBonusDelay = 1;

    /// <summary>The new item flies to the inventory.</summary>
    public void CreateUINotificationForCombineItemSuccessfully(ItemDesign itemDesign, SceneObject upgradeItemIcon) =>
        Fly(itemDesign.ImageSprite, Home.uiCanvas.Object, Hud.inventory.inventoryButtonsFrame.OfItems.Object,
            Enlarged).Position = upgradeItemIcon.Position;

    /// <summary>Lets a purchase fly to the balance that can be seen: the bank's, or the display's.</summary>
    public void ShowPurchase(string productId, bool isSale) =>
        CreateUINotificationForPurchasingSuccessfully(PurchaseMaskHelper.GetProductIdIndex(productId), isSale,
            Home.uiCanvas.Object,
            BankMenuPanel.currentInstance.OrNull()?.balanceText.Object ?? Hud.resourcePanel.vorazirIcon,
            Hud.resourcePanel.crewPanel.icon.Object);

    /// <summary>The bought pack flies to its counter, followed by its bonus.</summary>
    /// <param name="packageIndex">The pack's place in the bank.</param>
    public void CreateUINotificationForPurchasingSuccessfully(int packageIndex, bool isSale, SceneObject container,
        SceneObject voraZirFloatTo, SceneObject rewardFloatTo)
    {
        // The index counts from zero but the picture keys count from one: index 0 asks for
        // "inAppPurchaseVoraZir_1".
        Fly(SpriteDesign.ByKey(string.Create(CultureInfo.InvariantCulture, $"inAppPurchaseVoraZir_{packageIndex + 1}")),
            container, voraZirFloatTo, PackSize);
        // The bonus is not part of the purchase's arguments: it is read from the live settings as
        // they stand now.
        if (!isSale) return;
        var sale = SettingsManager.Instance.liveOps;
        switch (sale.SaleType)
        {
            // An unknown design still makes a flight here, only without a picture, and the same
            // holds for rooms below.
            case SaleType.Item:
                Fly(Designs.Find<ItemDesign>(sale.SaleArgument)?.ImageSprite, container, rewardFloatTo, Enlarged,
                    BonusDelay);
                break;
            case SaleType.Room:
                Fly(Designs.Find<RoomDesign>(sale.SaleArgument) is { } room ? RoomPicture.Of(room, skin: null) : null,
                    container, rewardFloatTo, scale: 1, BonusDelay);
                break;
            // The design is looked up in the guard, so an unknown one matches no case and nothing
            // flies.
            case SaleType.Character when Designs.Find<CharacterDesign>(sale.SaleArgument) is { } design:
                FlyCrew(design, container, rewardFloatTo);
                break;
        }
    }

    /// <summary>
    /// Returns the object so that a caller can still place it, as the combined item does to start
    /// from its own icon.
    /// </summary>
    private static SceneObject Fly(SpriteDesign? picture, SceneObject from, SceneObject to, float scale,
        double delay = 0)
    {
        var thing = new SceneObject("Gain", from) { LocalScale = new Vector3(scale, scale, 1) };
        var image = thing.Add<Image>();
        // The picture passes over buttons, which must stay clickable meanwhile.
        image.CatchesPointer = false;
        image.SetImageSprite(picture);
        var flight = thing.Add<FloatTargetAnimate>();
        flight.targetAnimate = to;
        flight.Delay = delay;
        Templates.Current.Get("GainSparks").Make(thing);
        return thing;
    }

    /// <summary>
    /// Crew is a whole figure built by CharacterManager and not a single picture, so it can't go
    /// through Fly. Target, delay and sparks are set up the same way, and a change to one method
    /// probably belongs in the other too.
    /// </summary>
    private static void FlyCrew(CharacterDesign design, SceneObject from, SceneObject to)
    {
        var figure = CharacterManager.Instance.CreateMenuUICharacter(design, from);
        figure.LocalScale = new Vector3(Enlarged, Enlarged, 1);
        var flight = figure.Add<FloatTargetAnimate>();
        flight.targetAnimate = to;
        flight.Delay = CrewBonusDelay;
        Templates.Current.Get("GainSparks").Make(figure);
    }
}
