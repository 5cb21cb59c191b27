using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One step.</summary>
public sealed partial class BattleFrameController
{
    // Positions of the walks through the lists. An object that leaves a list during its walk sets the position back by
    // one.
    public int characterIterator { get; private set; }
    public int otherIterator { get; private set; }
    public int craftIterator { get; private set; }
    public int missileIterator { get; private set; }

    /// <summary>A step runs; lists lent to it are taken back with the next one.</summary>
    public bool IsStepping { get; private set; }

    /// <summary>Told the number of each step that is done.</summary>
    public Action<int>? Stepped { get; set; }

    public void UpdateNextFrame()
    {
        if (!battleRunning || CurrentBattle == null) return;
        glide.BeginStep(currentFrame);
        if (currentFrame > _timeLimit)
        {
            TimeoutEvent();
            return;
        }
        IsStepping = true;
        Lists.Begin();
        if (escapeFrame > 0 && currentFrame > escapeFrame) Surrender();
        AddBattleCommandsForCurrentFrame();
        UpdateAllBattleObjectsFrames();
        CheckHazardWarning();
        IsStepping = false;
        currentFrame++;
        lastFrameUpdate = Clock.Current.Utc;
        Stepped?.Invoke(currentFrame - 1);
        AnswerReviveQuestion();
    }

    public void UpdateAllBattleObjectsFrames()
    {
        Walk(shipObjects);
        Walk(roomObjects);
        for (var i = 0; Stands(characterObjects, characterIterator = i); i = characterIterator + 1) UpdateBattleObject(characterObjects[i]);
        Walk(liftObjects);
        for (var i = 0; Stands(otherObjects, otherIterator = i); i = Math.Max(otherIterator + 1, 0)) UpdateBattleObject(otherObjects[i]);
        for (var i = 0; Stands(craftObjects, craftIterator = i); i = Math.Max(craftIterator + 1, 0)) UpdateBattleObject(craftObjects[i]);
        for (var i = 0; Stands(missileObjects, missileIterator = i); i = Math.Max(missileIterator + 1, 0)) UpdateBattleObject(missileObjects[i]);
    }

    /// <summary>Takes out what has ended. The walk goes back by one, wherever the entry stood: whoever removes a later one acts again.</summary>
    public void RemoveFromObjectRegister(BattleEntityInterface entity)
    {
        if (otherObjects.Remove(entity)) otherIterator--;
        if (missileObjects.Remove(entity)) missileIterator--;
        if (craftObjects.Remove(entity)) craftIterator--;
    }

    private static bool Stands(List<BattleEntityInterface> list, int index) => index < list.Count;

    private void Walk(List<BattleEntityInterface> list)
    {
        for (var i = 0; i < list.Count; i++) UpdateBattleObject(list[i]);
    }

    /// <summary>Whatever fails in one turn is told, and the battle goes on with the next.</summary>
    private void UpdateBattleObject(BattleEntityInterface entity)
    {
        try
        {
            TakeTurn(entity);
        }
        catch (Exception e)
        {
            Log.Error($"Frame {currentFrame}: {(entity as Component)?.Object.Name} failed.", e);
        }
    }

    private void TakeTurn(BattleEntityInterface entity)
    {
        entity.PassiveStatusCheck();
        entity.ApplyHazard(CurrentBattle!);
        entity.RunTimers();
        if (entity.IsDisabled || entity.IsPaused) entity.RunCommands();
        else entity.RunNextFrame();
        if (entity.ShouldUpdateUI) entity.UpdateUI();
    }
}
