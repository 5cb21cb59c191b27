using System.Text;

namespace Quorvane.Game;

/// <summary>The players' orders: filed, handed to the participants that carry them out, and kept as a log.</summary>
public sealed partial class BattleFrameController
{
    /// <summary>All commands of the battle, recorded or given now.</summary>
    public readonly List<QVCommand> allBattleCommands = [];

    /// <summary>The log of the attacker's orders. The defender gives none.</summary>
    public string ManualCommandsString
    {
        get
        {
            var text = new StringBuilder("<UserCommands><Commands>");
            foreach (var command in attackingShipEntity.manualCommands) text.Append(command.Description);
            return text.Append("</Commands></UserCommands>").ToString();
        }
    }

    /// <summary>Makes a command for the step after the one that is running, or that comes next.</summary>
    public QVCommand CreateCommand(GameEntity? actor, GameEntity? target, BattleCommandType type, int parameter,
        bool manual) => new()
        {
            actor = actor, target = target, CommandType = type, Frame = currentFrame + 1, manual = manual,
            Parameter = type is BattleCommandType.SetPower or BattleCommandType.SetTargetMode ? parameter : 0,
            ItemDesignId = type is BattleCommandType.UseItem or BattleCommandType.SetItem ? parameter : 0,
        };

    /// <summary>Gives an order. Every order passes through here.</summary>
    /// <param name="parameter">Units of power, a target mode or an item's design, for orders that need one.</param>
    public void AddCommand(GameEntity? actor, GameEntity? target, BattleCommandType type, int parameter = 0,
        bool manual = true, bool updateServer = true)
    {
        // Once the ship is fleeing, another order to flee changes nothing.
        if (type == BattleCommandType.Escape && Ending.surrenderConfirmed) return;
        // The rooms in a log are looked up among those that take turns, so it can't name any other.
        if (type == BattleCommandType.SetTarget && target is RoomBattleEntity aim && !roomObjects.Contains(aim)) return;
        var command = CreateCommand(actor, target, type, parameter, manual);
        if (actor is BattleEntityInterface entity) entity.Commands.Add(command);
        allBattleCommands.Add(command);
        if (manual && actor?.shipEntity is ShipBattleEntity ship)
        {
            ship.manualCommands.Add(command);
            command.Index = ship.manualCommands.Count;
            if (ship.ShipReport is { } report) report.manualCommandCount++;
            if (TutorialManager.currentStep > TutorialStep.CloseAIMenu)
                TutorialTips.ShowTip(TutorialTip.ManualCommand);
        }
        // An escape is sent at once: closing the game would undo one that failed.
        if (updateServer && type == BattleCommandType.Escape) SendCommands();
        else if (updateServer) ScheduleCommandUpload();
    }

    /// <summary>
    /// Reads the recorded log, and finds in it the frame of the escape: the first one, so that a second can't undo one
    /// that has failed.
    /// </summary>
    public void ArrangeReplayCommand()
    {
        SetReplayCommands();
        if (allBattleCommands.Find(static command => command.CommandType == BattleCommandType.Escape) is { } escape)
            Ending.escapeFrame = escape.Frame;
    }

    public void SetReplayCommands()
    {
        var log = CurrentBattle!.Commands;
        QVSDebug.LogWarning(log);
        if (string.IsNullOrWhiteSpace(log)) return;
        foreach (var command in QVCommand.ReadLog(log))
        {
            Resolve(command);
            command.manual = true;
            allBattleCommands.Add(command);
            var isAttackers = command.CommandType is BattleCommandType.Escape or BattleCommandType.UseItem
                || command.actor?.OwnerId == CurrentBattle.AttackingUserId;
            (isAttackers ? attackingShipEntity : defendingShipEntity).manualCommands.Add(command);
        }
    }

    /// <summary>Forgets all commands. A battle that is prepared again must not run them twice.</summary>
    private void ClearCommands()
    {
        allBattleCommands.Clear();
        foreach (var list in (List<BattleEntityInterface>[])[shipObjects, roomObjects, characterObjects, liftObjects])
        {
            foreach (var entity in list) entity.Commands.Clear();
        }
        attackingShipEntity.manualCommands.Clear();
        defendingShipEntity.manualCommands.Clear();
    }

    private void AddBattleCommandsForCurrentFrame()
    {
        if (string.IsNullOrEmpty(CurrentBattle!.Commands)) return;
        for (var i = 0; i < allBattleCommands.Count; i++)
        {
            var command = allBattleCommands[i];
            if (command.actor is not BattleEntityInterface entity) continue;
            if (command.Frame == currentFrame) entity.Commands.Add(command);
            // A press on the button sets off the ability one step before the one that its order names.
            // Replays do the same.
            else if (command.Frame == currentFrame + 1 && command.CommandType == BattleCommandType.UseSpecialPower
                    && IsRerun && entity is CharacterBattleEntity member)
                member.isManualUsePower = true;
        }
    }

    private void Resolve(QVCommand command)
    {
        command.actor = Find(characterObjects, command.CharacterId) ?? Find(roomObjects, command.RoomId);
        command.target = Find(roomObjects, command.TargetRoomId);
    }

    private static GameEntity? Find(List<BattleEntityInterface> list, int id)
    {
        foreach (var entity in list)
        {
            if (entity is GameEntity found && found.Id == id) return found;
        }
        return null;
    }
}
