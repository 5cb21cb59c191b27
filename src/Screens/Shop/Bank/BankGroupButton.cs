using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A tab of the bank.</summary>
public sealed class BankGroupButton : Component
{
    private static readonly string[] Rainbow = ["#ff9d8c", "#ffb830", "#b8f7a8", "#9df0ff"];

    private Action? chosen;

    public Label titleText = null!;

    /// <summary>Something free is in it.</summary>
    public SceneObject giftDot = null!;

    public void UpdateUI(BankGroup bankGroup, bool hasGift)
    {
        var name = bankGroup.GroupName.Translate();
        titleText.Text = bankGroup.ButtonMode == ButtonMode.Rainbow ? InRainbow(name) : name;
        giftDot.Active = hasGift;
    }

    public void ConfigureSelectionState(Action onSelectedCallback) => chosen = onSelectedCallback;
    public void SetSelected(bool isSelected) => Get<Button>()!.IsSelected = isSelected;

    /// <summary>Shares the letters out evenly among the colours; the last ones may get fewer, or none.</summary>
    private static string InRainbow(string name)
    {
        var lettersPerColor = Math.Max(1, (int)Math.Ceiling((double)name.Length / Rainbow.Length));
        return string.Concat(name.Chunk(lettersPerColor).Select(
            static (letters, at) => $"<color={Rainbow[at]}>{new string(letters)}</color>"));
    }

    private void Choose()
    {
        if (!Get<Button>()!.IsSelected) chosen?.Invoke();
    }
}
