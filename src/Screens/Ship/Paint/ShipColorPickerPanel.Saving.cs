using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Paint, skin and stickers go to the server one after the other. What arrived stays, even if a later one is refused.</summary>
public sealed partial class ShipColorPickerPanel
{
    public void SaveButtonPress()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        if (Paint != null) SaveColours();
        else SaveStickers();
    }

    private void SaveColours()
    {
        var (hue, saturation, brightness, opacity) = (hueBar.Value, saturationBar.Value, brightnessBar.Value, skinOpacityBar.Value);
        ShipManager.Instance.UpdateShipPaint(Record.ShipId, brightness, saturation, hue, opacity, Then(SaveSkin));
    }

    private void SaveSkin()
    {
        var skin = ChosenSkin?.ItemDesignId ?? 0;
        ShipManager.Instance.UpdateShipSkin(Record.ShipId, skin, Then(() =>
        {
            Record.SkinItemDesignId = skin;
            SaveStickers();
        }));
    }

    private void SaveStickers()
    {
        if (Stickers == null)
        {
            Finish();
            return;
        }
        var placed = editedStickers.ConvertAll(static edited => new QVSticker(edited.QvSticker!));
        ShipManager.Instance.UpdateShipStickers(Record.ShipId, StickerText.Write(placed), Then(() =>
        {
            Record.UsedStickers = placed;
            Finish();
        }));
    }

    private void Finish()
    {
        AlertController.HideWaitPanel();
        MainSceneUIManager.Instance.OrNone()?.UpdateInventories(true, false, false, true);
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
        if (error != null) AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true);
    };

    /// <summary>Shows the ship as its record has it.</summary>
    private void CancelColorChanges()
    {
        ShowOnShip(Record.HueValue, Record.SaturationValue, Record.BrightnessValue, Record.SkinOpacityValue);
        WearSkin(Record.SkinItemDesignId == 0 ? null : Record.SkinItemDesign);
        editedStickers.ForEach(static sticker => sticker.DestroySticker());
        editedStickers.Clear();
        View.CreateStickerEntities();
    }
}
