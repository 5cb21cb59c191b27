using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Asks in <see cref="AmmoCraftingMenuPanel"/> how many are to be built, or to be in stock after each rearm.
/// </summary>
public sealed class AmmoQuantityPanel : Component
{
    /// <summary>
    /// The slider takes their place. They stay, invisible, to notice when the one that was held is let go.
    /// </summary>
    public SceneObject cards = null!;
    public Label quantityPanelTitleText = null!, quantityAmountText = null!;
    public Image quantityItemIcon = null!;
    public Slider quantitySlider = null!;
    public Button quantityConfirmButton = null!;

    public QuantityQueueMode currentQueueMode { get; private set; }
    public int Chosen => (int)quantitySlider.Value;

    public void Ask(QuantityQueueMode mode, string title, QVItem item, int start, int max)
    {
        currentQueueMode = mode;
        Show(isShown: true);
        quantityPanelTitleText.Text = title.Translate();
        quantityItemIcon.SetImageSprite(item.DisplayedImageSprite);
        quantitySlider.Max = Math.Max(0, max);
        quantitySlider.Value = start;
        UpdateQueueQuantity();
    }

    public void AddCraftingQuantity(int change) => quantitySlider.Value += change;

    public void UpdateQueueQuantity()
    {
        quantityAmountText.Text = "Quantity".Translate()
            .WithValue(string.Create(CultureInfo.InvariantCulture, $"{Chosen}/{(int)quantitySlider.Max}"));
        quantityConfirmButton.Interactable = currentQueueMode == QuantityQueueMode.Rearm || Chosen > 0;
    }

    public void CloseQuantityPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Show(isShown: false);
    }

    private void Show(bool isShown)
    {
        Object.Active = isShown;
        cards.GetOrAdd<OpacityGroup>().Alpha = isShown ? 0 : 1;
    }
}
