using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Hit points, and what makes a crew member untouchable.</summary>
public partial class CharacterBattleEntity
{
    private static readonly Color Blood = new(1, 0, 0);

    /// <summary>Death has begun. Triggers may hit the dying crew member again, and it must not die twice.</summary>
    private bool isDying;

    /// <summary>The crew member's next death is followed by its revival.</summary>
    public bool resurrectTriggered { get; set; }

    /// <summary>Hit points in hundredths. Every change comes through here.</summary>
    [NotCopied]
    public double Hp
    {
        get => Character.Hp;
        set
        {
            var (before, max) = (Character.Hp, MaxHp);
            var gain = Math.Min(value, max) - before;
            if (value < before) Bleed(pendingDamageFlashColor ?? Blood);
            else if (before > 0 && gain > 0)
            {
                ResetBleedFlash();
                pendingDamageFlashColor = null;
                if (QVBattleCharacter?.CharacterReport is { } report) report.healedHp += gain;
                QVSDebug.LogWarning($"{Object.Name} healed by {gain}");
            }
            SetHP(Math.Min(value, max));
        }
    }

    [NotCopied]
    public override int InvulnerableCount
    {
        get => base.InvulnerableCount;
        set
        {
            var ends = value <= 0 && base.InvulnerableCount >= 1;
            // The modules are asked before the change, so they still pass over the crew member.
            if (ends && IsOnAnotherShip) CurrentRoom?.TriggerModules(this);
            base.InvulnerableCount = value;
        }
    }

    /// <summary>Frames for which the crew member stays cloaked.</summary>
    [NotCopied]
    public int CloakingFrame
    {
        get;
        set
        {
            var wasCloaked = Cloaking;
            field = Math.Max(0, value);
            // Coming back into sight stuns for at least a frame.
            if (wasCloaked && value == 0) StunCount = Math.Max(1, StunCount);
            if (Cloaking != wasCloaked) ShowCloak(Cloaking);
        }
    }

    public bool Cloaking => CloakingFrame > 0;

    public void SetHP(double newHP)
    {
        Character.Hp = newHP;
        ShouldUpdateUI = true;
        if (newHP > 0 || isDying) return;
        isDying = true;
        // If a trigger throws an exception, the crew member is still there without hit points: the next hit must be
        // able to kill it.
        try
        {
            TriggerPassive(CollectionTriggerType.Death, newHP, newHP, this);
            if (Character.Hp <= 0) Die();
        }
        finally
        {
            isDying = false;
        }
    }

    private void Die()
    {
        if (CurrentRoom is { } room) NotifyOfDeath(room);
        if (resurrectTriggered)
        {
            resurrectTriggered = false;
            CharacterTempDie();
        }
        else CharacterDie();
    }

    private void NotifyOfDeath(RoomBattleEntity room)
    {
        var allies = Frames.Lists.Crew.Copy(AlliesIn(room));
        var enemies = Frames.Lists.Crew.Copy(EnemiesIn(room));
        foreach (var ally in allies)
            ally.Tally(ref ally.activationTracker.allyDeaths, CollectionTriggerType.AllyDeath, this,
                argument: Character.Hp);
        foreach (var enemy in enemies)
            enemy.Tally(ref enemy.activationTracker.enemyDeaths, CollectionTriggerType.EnemyDeath, this,
                argument: Character.Hp);
    }
}
