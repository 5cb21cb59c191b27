using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>What the player is told after logging in, and where a link from outside leads.</summary>
public sealed partial class LoginNotices : HomePart
{
    public void CheckDeepLink() => Later.Answer();
    public void ShowAnnouncementsMenuPanel() => Later.Answer();
    public void ShowSeasonInfoPanel() => Later.Answer();
}
