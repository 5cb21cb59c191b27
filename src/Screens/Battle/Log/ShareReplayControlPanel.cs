using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens beside a row of the battle log: shows the battle to the fleet or to a friend.</summary>
public sealed class ShareReplayControlPanel : Component, IPopup
{
    private const float Gap = 4;

    private QVBattle? shown;
    private Button? beside;
    private Vector3 place;

    bool IPopup.IsOpen => shown != null;

    public void Close()
    {
        shown = null;
        Object.Active = false;
    }

    /// <summary>Opens the panel beside a battle's row, or closes it if it is open there.</summary>
    public void CellClickedWithBattleReplay(QVBattle battle, Button replayButton)
    {
        shown = shown?.BattleId == battle.BattleId ? null : battle;
        beside = replayButton;
        Object.Active = shown != null;
        if (shown == null) return;
        place = Place(replayButton);
        Object.Position = place;
    }

    /// <summary>Closes the panel when its row has gone, scrolled away or got another battle.</summary>
    protected override void OnLateFrame()
    {
        if (beside is { IsRunning: true } button && Place(button) == place
                && button.Object.GetAbove<StarlogMenuItem>()?.QvBattle.BattleId == shown?.BattleId)
            return;
        Close();
    }

    private Vector3 Place(Button button) =>
        button.Object.ToWorldPoint(new Vector3(button.Object.Rect.X - Gap - Object.Size.X / 2, 0, 0));

    private void ShareWithFleet()
    {
        if (CloseAndTake() is { } battle)
            MessageManager.Instance.ShareAllianceReplay(UserManager.Instance.user.AllianceId, message: "",
                battle.BattleId, static failure =>
                {
                    if (failure != null) AlertController.ShowAlert("Oops".Translate(), failure.Message, isError: true);
                });
    }

    private void ShareWithFriend()
    {
        if (CloseAndTake() is { } battle) StarlogMenuItem.ShareReplayToFriend(battle);
    }

    private QVBattle? CloseAndTake()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var battle = shown;
        Close();
        return battle;
    }
}
