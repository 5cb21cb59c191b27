using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One step of a battle.</summary>
public sealed partial class BattleFrameController
{
    // Positions of the walks through the lists. They go back by one for each object that leaves a list during its walk,
    // but not beyond its start: several can leave in one turn.
    public int characterIterator { get; private set; }
    public int otherIterator { get; private set; }
    public int craftIterator { get; private set; }
    public int missileIterator { get; private set; }

    /// <summary>Looked up once a step: most places have no hazard, and everybody would look for one.</summary>
    [NotState] private bool hasHazard;

    /// <summary>True while a step runs. Lists that were lent to it are taken back with the next one.</summary>
    public bool IsStepping { get; private set; }

    /// <summary>Gets the number of each finished step.</summary>
    public Action<int>? Stepped { get; set; }

    public void UpdateNextFrame()
    {
        if (!battleRunning || CurrentBattle == null) return;
        glide.BeginStep(currentFrame);
        if (currentFrame > _timeLimit)
        {
            Ending.TimeoutEvent();
            return;
        }
        IsStepping = true;
        Lists.Begin();
        Ending.CheckSurrender();
        AddBattleCommandsForCurrentFrame();
        UpdateAllBattleObjectsFrames();
        CheckHazardWarning();
        IsStepping = false;
        currentFrame++;
        lastFrameUpdate = Clock.Current.Utc;
        Stepped?.Invoke(currentFrame - 1);
        Ending.AnswerReviveQuestion();
    }

    public void UpdateAllBattleObjectsFrames()
    {
        hasHazard = CurrentBattle!.Background is { HazardType: not HazardType.None };
        Walk(shipObjects);
        Walk(roomObjects);
        for (characterIterator = 0; characterIterator < characterObjects.Count; characterIterator++)
            UpdateBattleObject(characterObjects[characterIterator]);
        Walk(liftObjects);
        for (otherIterator = 0; otherIterator < otherObjects.Count; otherIterator = Math.Max(otherIterator + 1, 0))
            UpdateBattleObject(otherObjects[otherIterator]);
        for (craftIterator = 0; craftIterator < craftObjects.Count; craftIterator = Math.Max(craftIterator + 1, 0))
            UpdateBattleObject(craftObjects[craftIterator]);
        for (missileIterator = 0; missileIterator < missileObjects.Count;
            missileIterator = Math.Max(missileIterator + 1, 0))
            UpdateBattleObject(missileObjects[missileIterator]);
    }

    /// <summary>
    /// Removes an object that has ended. The walk through its list goes back by one, wherever the object stood, so the
    /// removal of a later one lets the present one act again.
    /// </summary>
    public void RemoveFromObjectRegister(BattleEntityInterface entity)
    {
        if (otherObjects.Remove(entity)) otherIterator--;
        if (missileObjects.Remove(entity)) missileIterator--;
        if (craftObjects.Remove(entity)) craftIterator--;
    }

    private void Walk(List<BattleEntityInterface> list)
    {
        for (var i = 0; i < list.Count; i++) UpdateBattleObject(list[i]);
    }

    /// <summary>
    /// Runs one participant's turn. An error in it is reported, and the battle goes on with the next turn.
    /// </summary>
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
        if (hasHazard) entity.ApplyHazard(CurrentBattle!);
        entity.RunTimers();
        if (entity.IsDisabled || entity.IsPaused) entity.RunCommands();
        else entity.RunNextFrame();
        if (entity.ShouldUpdateUI) entity.UpdateUI();
    }
}
