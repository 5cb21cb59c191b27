using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Turns what the player does into the battle's orders. Only abilities, used through the star or the button over a
/// figure, and the item that saves a lost ship take another way.
/// </summary>
public sealed class BattleOrders : BattlePart
{
    /// <summary>Watched battles and some challenges take none.</summary>
    public bool AreAccepted => Hud.allowInput && BattleFrameController.battleRunning
        && Frames.CurrentBattle is { isReplay: false, TakesOrders: true } && !Frames.IsRerun;

    public static bool Aims(RoomBattleEntity room) => room is WeaponRoomEntity and not AntiCraftRoomEntity;

    public void SetPower(RoomBattleEntity room, int units)
    {
        var isMore = units > room.Room!.AssignedPower;
        Give(room, BattleCommandType.SetPower, parameter: units);
        AnswerStroke(room, isMore);
    }

    /// <summary>Follows a stroke over a room's power: says when none is free, and ends the lesson about it.</summary>
    public static void AnswerStroke(RoomBattleEntity room, bool isUp)
    {
        if (isUp && Own.TotalPowerAvailable == 0 && room.Room!.AssignedPower < room.AvailableSystemPower)
            Hud.answer.Show(room.Object, "No free power");
        foreach (var step in isUp
                ? (TutorialStep[])[TutorialStep.PowerUp, TutorialStep.AdvanceBattleIncreaseLaserPower]
                : [TutorialStep.AdvanceBattleReduceEngine])
            TutorialManager.StepComplete(step);
    }

    /// <summary>Aims a weapon, or silences it when there is no target.</summary>
    public void Aim(RoomBattleEntity weapon, RoomBattleEntity? target)
    {
        // The record of a battle has room for a limited number of orders, so none is given twice.
        if (weapon is not WeaponRoomEntity gun || !gun.IsToldToAimAt(target))
            Give(weapon, BattleCommandType.SetTarget, target);
        if (target == null) TutorialManager.DropTutorialStep(TutorialStep.Aim);
        else
        {
            // The lessons have shown one ship after the other. From now on the player needs both.
            if (TutorialManager.CurrentStep == TutorialStep.Aim) Scene.view.ShowBoth();
            TutorialManager.StepComplete(TutorialStep.Aim);
        }
    }

    /// <summary>A hacker is only of use against what shoots.</summary>
    public void AimAll(RoomBattleEntity target)
    {
        foreach (var weapon in Own.battleRooms.Where(Aims))
        {
            if (weapon is not HackerRoomEntity || target is WeaponRoomEntity) Aim(weapon, target);
        }
    }

    public void Load(RoomBattleEntity room, QVItem item) =>
        Give(room, BattleCommandType.SetItem, parameter: item.ItemDesignId);

    public void SetMode(RoomBattleEntity room, AntiCraftTargetMode mode) =>
        Give(room, BattleCommandType.SetTargetMode, parameter: (int)mode);

    public void Send(CharacterBattleEntity member, RoomBattleEntity room)
    {
        if (!member.touchAble) return;
        if (room.ShipBattleEntity == Enemy && member.currentShip == Own && AreAccepted) ExplainBoarding(room);
        Give(member, BattleCommandType.SetTarget, room);
    }

    public void Escape() => Give(Own, BattleCommandType.Escape);

    private void Give(GameEntity actor, BattleCommandType type, GameEntity? target = null, int parameter = 0)
    {
        if (!AreAccepted) return;
        Frames.AddCommand(actor, target, type, parameter);
        // A room under an EMP doesn't hear the order, and the player is told so. In the last step of the
        // EMP it hears again.
        if (actor is RoomBattleEntity { PauseCount: > 1 } room) Hud.answer.Show(room.Object, "EMPed");
    }

    private static void ExplainBoarding(RoomBattleEntity goal)
    {
        var ways = Own.Rooms.FindAll(static room => room is TeleportRoomEntity);
        if (ways.Count == 0) TutorialTips.ShowTip(TutorialTip.DragCrewToTeleport);
        if (!ways.Exists(static room => room.Hp > 0 && room.Room!.AssignedPower > 0))
            Hud.answer.Show(goal.Object, ways.Count == 0 ? "No teleporter" : "Teleporter without power");
    }
}
