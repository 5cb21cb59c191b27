using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A list of choices that fades in where it is called for. The owner's callbacks say what it holds.</summary>
public class DropdownMenu : Component, IPopup
{
    private const double FadeSeconds = 0.1;

    /// <summary>Holds the cells, and is as large as all of them: none has to be scrolled to.</summary>
    public SceneObject dropdownListContainer = null!;
    public Template dropdownCellTemplate = null!;

    [NotCopied] public Action<int>? cellClickedDelegate { get; set; }
    [NotCopied] public Func<int, string>? titleAtIndexDelegate { get; set; }
    [NotCopied] public Func<int, SpriteDesign?>? spriteAtIndexDelegate { get; set; }
    [NotCopied] public Func<int>? numberOfCellsDelegate { get; set; }

    [NotCopied]
    public int currentSelectedIndex;

    private bool wasOpened;

    private OpacityGroup Group => Object.GetOrAdd<OpacityGroup>();

    /// <summary>Covers the panel below with a sheet, for menus during which the panel must not be touched.</summary>
    public bool coversPanel;

    private MenuCover Cover => field ??= new MenuCover(Object, HideControlPanel);

    bool IPopup.IsOpen => IsRunning && Group.Alpha > 0;

    void IPopup.Close() => HideControlPanel();

    public void SetCurrentIndex(int index) => currentSelectedIndex = index;

    /// <summary>
    /// Opens at a place in the world and marks the chosen cell. Closes what is open; during a fade it does nothing.
    /// </summary>
    /// <param name="cellRect">Unused: the place says enough.</param>
    public void OpenPanel(Vector3 position, Rect cellRect, int index, float verticalModifier)
    {
        currentSelectedIndex = index;
        wasOpened = true;
        if (!Object.Active) Group.Alpha = 0;
        if (Group.Alpha is > 0 and < 1) return;
        if (Group.Alpha >= 1)
        {
            HideControlPanel();
            return;
        }
        Object.Active = true;
        ReloadFilters();
        Object.Position = new Vector3(position.X, position.Y + verticalModifier, Object.Position.Z);
        Group.FadeTo(1, FadeSeconds);
        if (coversPanel) Cover.Lay();
    }

    public void HideControlPanel()
    {
        if (Object.Active) Group.FadeTo(0, FadeSeconds).Then(() => Object.Active = false);
        Cover.Remove();
    }

    public void ReloadFilters()
    {
        if (numberOfCellsDelegate == null) return;
        dropdownListContainer.DestroyChildren();
        for (var i = 0; i < numberOfCellsDelegate(); i++)
            CreateCell(titleAtIndexDelegate?.Invoke(i) ?? "", spriteAtIndexDelegate?.Invoke(i), i);
    }

    public void CreateCell(string cellText, SpriteDesign? sprite, int index)
    {
        var cell = dropdownCellTemplate.Make<DropdownMenuCell>(dropdownListContainer);
        cell.UpdateUI(cellText, sprite);
        cell.clickAction = () => cellClickedDelegate?.Invoke(index);
        if (cell.Get<Pressable>() is { } button) button.IsSelected = index == currentSelectedIndex;
    }

    protected override void OnStart()
    {
        if (wasOpened) return;
        Group.Alpha = 0;
        Object.Active = false;
    }
}

/// <summary>One of the menu's choices. Its button calls <see cref="CellClicked"/>.</summary>
public sealed class DropdownMenuCell : Component
{
    public Label buttonText = null!;
    public Image? buttonIcon;

    [NotCopied]
    public Action? clickAction;

    public void UpdateUI(string title, SpriteDesign? sprite)
    {
        buttonText.Text = title;
        if (!buttonIcon.IsAlive()) return;
        buttonIcon.Object.Active = sprite != null;
        buttonIcon.Sprite = sprite?.EngineSprite;
    }

    public void CellClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        clickAction?.Invoke();
    }
}

/// <summary>Closes the drop-down on its object from outside.</summary>
public sealed class DropdownExitListener : Component
{
    public void Hide() => Get<DropDown>()?.Close();
}
