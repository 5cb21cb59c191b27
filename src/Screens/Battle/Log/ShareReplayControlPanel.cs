using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens beside a row of the battle log: shows the battle to the fleet or to a friend.</summary>
public sealed class ShareReplayControlPanel : Component
{
    private const float Gap = 4;

    [NotCopied] private QVBattle? shown;

    /// <summary>The same row again closes it.</summary>
    public void CellClickedWithBattleReplay(QVBattle battle, Button replayButton)
    {
        shown = shown == battle ? null : battle;
        Object.Active = shown != null;
        if (shown != null) Object.Position = replayButton.Object.ToWorldPoint(new Vector3(replayButton.Object.Rect.X - Gap - Object.Size.X / 2, 0, 0));
    }

    private void ShareWithFleet()
    {
        if (Take() is { } battle) MessageManager.Instance.ShareAllianceReplay(UserManager.Instance.user.AllianceId, "", battle.BattleId, static failure =>
        {
            if (failure != null) AlertController.ShowAlert("Oops".Translate(), failure.Message, isError: true);
        });
    }

    private void ShareWithFriend()
    {
        if (Take() is { } battle) StarlogMenuItem.ShareReplayToFriend(battle);
    }

    private QVBattle? Take()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var battle = shown;
        (shown, Object.Active) = (null, false);
        return battle;
    }
}
