/*
 * Connects the four paint bars and the skin chooser to the ship on the home scene. ShowColors and
 * ShowSkins fill the controls from Record when the menu opens; after that, a moved bar or a
 * switched skin goes straight to View. Nothing here writes to Record, so saving reads the bars and
 * ChosenSkin, and cancelling calls ShowOnShip and ApplySkin again with the recorded values.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Colours and skin.</summary>
public sealed partial class ShipColorPickerPanel
{
    public PaintBar hueBar = null!;
    public PaintBar saturationBar = null!;
    public PaintBar brightnessBar = null!;

    /// <summary>Shown for a ship with a skin.</summary>
    public PaintBar skinOpacityBar = null!;
    public Image selectedSkinIcon = null!;
    public Label skinText = null!;

    /// <summary>Also the result of a search that finds none.</summary>
    private const int NoSkin = -1;

    private List<QVItem> availableSkins = [];
    private int currentSkinIndex = NoSkin;

    /// <summary>
    /// Relies on currentSkinIndex being NoSkin or a valid place in availableSkins, so the two have
    /// to change together.
    /// </summary>
    private ItemDesign? ChosenSkin =>
        currentSkinIndex == NoSkin ? null : availableSkins[currentSkinIndex].ItemDesign;

    /// <summary>The choice without a skin comes before the first skin and after the last.</summary>
    public void SwitchSkinIcon(int step)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Choice 0 is none; the skins follow in their order.
        var choices = availableSkins.Count + 1;
        // Adding choices keeps a step back from going negative, as % keeps the sign. With 3 skins
        // there are 4 choices: back from none gives (0 - 1 + 4) % 4 = 3, the last skin, and
        // forward from there gives 0, none.
        var choice = (currentSkinIndex + 1 + step + choices) % choices;
        currentSkinIndex = choice == 0 ? NoSkin : choice - 1;
        ApplySkin(ChosenSkin);
        ShowSkin();
    }

    private static void ApplySkin(ItemDesign? skin)
    {
        View.UpdateSkin(skin?.LogoSprite, skin);
        View.ActivateSkinParticle(skin);
        View.UpdateAllRoomExteriorSkins(skin?.LogoSprite);
    }

    private void ShowColors()
    {
        // The bars get their values before the handler is added, and setting Value raises no
        // Changed, so opening the panel doesn't repaint the ship.
        hueBar.Value = Record.HueValue;
        saturationBar.Value = Record.SaturationValue;
        brightnessBar.Value = Record.BrightnessValue;
        skinOpacityBar.Value = Record.SkinOpacityValue;
        foreach (var bar in (PaintBar[])[hueBar, saturationBar, brightnessBar, skinOpacityBar])
            bar.Changed.Add(this, UpdateShipColor);
    }

    private void UpdateShipColor() =>
        ShowOnShip(hueBar.Value, saturationBar.Value, brightnessBar.Value, skinOpacityBar.Value);

    private static void ShowOnShip(float hue, float saturation, float brightness, float skinOpacity)
    {
        View.QVShip.ShowColors(hue, saturation, brightness, skinOpacity);
        View.SyncCustomMaterialSetting(hue, saturation, brightness, skinOpacity);
    }

    private void ShowSkins()
    {
        availableSkins = Record.GetAllExistingItemsBySubType(ItemSubType.ShipSkin);
        // A recorded skin that is not among the ship's items gives -1, which is NoSkin, and the
        // panel shows "None".
        currentSkinIndex = availableSkins.FindIndex(static skin => skin.ItemDesignId == Record.SkinItemDesignId);
        ShowSkin();
    }

    private void ShowSkin()
    {
        selectedSkinIcon.Object.Active = ChosenSkin != null;
        selectedSkinIcon.SetImageSprite(ChosenSkin?.ImageSprite);
        skinText.Text = ChosenSkin?.ItemDesignName ?? "None".Translate();
        // Hidden, the bar keeps its value, which still goes along with each change of colour and
        // with saving.
        skinOpacityBar.Object.Active = ChosenSkin != null;
    }
}
