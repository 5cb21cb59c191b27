using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Numbers on the buttons, and notices that come and go.</summary>
public sealed partial class HudNotices : HomePart
{
    public void UpdateInboxMessageAvailable() => Later.Answer();
    public void UpdatePrivateMessageAvailable() => Later.Answer();
    public void UpdateAnnouncementMessageAvailable() => Later.Answer();
    public void UpdateCompletedAchievements() => Later.Answer();
    public void UpdateShopAvailablePurchases() => Later.Answer();

    /// <summary>Shows the button that rebuilds all ammunition when there is something to rebuild, and tells whether.</summary>
    public bool CheckRearm() => Later.Answer(false);
    public void CheckStationLogin() => Later.Answer();
    public void StartScheduleImmunityTimer() => Later.Answer();
    public void CheckActiveBattlePass() => Later.Answer();
    public void UpdateHeadquartersCounterText() => Later.Answer();
    public void CreateUINotificationForCombineItemSuccessfully(ItemDesign itemDesign, SceneObject upgradeItemIcon) => Later.Answer();
}
