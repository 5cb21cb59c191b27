using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The arrow that leads the player to the next button.</summary>
public sealed partial class GuideController
{
    private static readonly SessionValue<GuideController> Shared = new(static () => new GuideController());

    public static GuideController Instance => Shared.Value;

    public void HideGuide() => Later.Answer();

    /// <summary>The player has left what it led to.</summary>
    public void EndGuide() => Later.Answer();
}
