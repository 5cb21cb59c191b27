using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>An item that can be made of DNA.</summary>
public sealed class BlenderMenuUnlockedItemButton : Component
{
    public Image icon = null!;
    public Image? costIcon;
    public Label? costText;

    [NotCopied] public Action? buttonAction { get; set; }

    public void ButtonClicked() => buttonAction?.Invoke();
}
