using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Paint, skin and stickers go to the server one after the other. What arrived stays, even if a later one is refused.
/// </summary>
public sealed partial class ShipColorPickerPanel
{
    private const double TimeToShowSaved = 0.2;

    public void SaveButtonPress()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        View.CloseHull(closed: true, TimeToShowSaved);
        AlertController.ShowWaitPanel("Please wait...".Translate());
        if (Paint != null) SaveColors();
        else SaveStickers();
    }

    private void SaveColors() =>
        ShipManager.Instance.UpdateShipPaint(Record.ShipId, brightnessBar.Value, saturationBar.Value, hueBar.Value,
            skinOpacityBar.Value, Then(SaveSkin));

    private void SaveSkin() =>
        ShipManager.Instance.UpdateShipSkin(Record.ShipId, ChosenSkin?.ItemDesignId ?? 0, Then(SaveStickers));

    private void SaveStickers()
    {
        if (Stickers == null) Finish();
        else ShipManager.Instance.UpdateShipStickers(Record.ShipId,
            StickerText.Write(editedStickers.Select(static edited => edited.QvSticker!)), Then(Finish));
    }

    private void Finish()
    {
        AlertController.HideWaitPanel();
        MainSceneUIManager.Instance.OrNull()?.UpdateInventories(refreshItems: true);
        CloseMenu();
    }

    /// <summary>The panel stays open after a refusal, for another try.</summary>
    private Action<QVServerMessage?> Then(Action next) => error =>
    {
        if (error == null && this.IsAlive())
        {
            next();
            return;
        }
        AlertController.HideWaitPanel();
        // Saving has closed the hull. Now the panel's button and the stickers' handles have to follow.
        if (this.IsAlive() && showsInterior) ShowInterior(on: false, FadeTime);
        if (error != null) AlertController.ShowRefusal(error);
    };

    /// <summary>Shows the ship as its record has it.</summary>
    private void CancelColorChanges()
    {
        ShowOnShip(Record.HueValue, Record.SaturationValue, Record.BrightnessValue, Record.SkinOpacityValue);
        ApplySkin(Record.SkinItemDesignId == 0 ? null : Record.SkinItemDesign);
        editedStickers.ForEach(static sticker => sticker.DestroySticker());
        editedStickers.Clear();
        View.CreateStickerEntities();
    }
}
