namespace Quorvane.Game;

/// <summary>Stun, frost and poison. A shorter one never takes the place of a longer one.</summary>
public partial class CharacterBattleEntity
{
    public void TakeStunEffect(int stunFrame, GameEntity? source, bool ignoreCollection, bool breakCloak)
    {
        if (stunFrame < 1) return;
        if (ResistEffect(stunFrame, StunCount, source, ignoreCollection, CollectionTriggerType.Stun) is not { } length)
            return;
        StunCount = Math.Max(StunCount, length);
        if (breakCloak) CloakBreak();
    }

    public void TakeFreezeEffect(int freezeFrame, GameEntity? source, bool ignoreCollection = false,
        bool cloakBreak = true)
    {
        // For what a collection does against it, frost counts as a stun.
        if (ResistEffect(freezeFrame, PauseCount, source, ignoreCollection, CollectionTriggerType.Stun)
            is not { } length)
            return;
        PauseCount = Math.Max(PauseCount, length);
        if (cloakBreak) CloakBreak();
    }

    public void TakePoisonEffect(int poisonFrame, GameEntity? source, bool ignoreCollection = false)
    {
        if (ResistEffect(poisonFrame, PoisonCount, source, ignoreCollection, CollectionTriggerType.Poison)
            is { } length)
            PoisonCount = Math.Max(PoisonCount, length);
    }

    public void CureStatusEffects()
    {
        PauseCount = 0;
        StunCount = 0;
        PoisonCount = 0;
    }

    /// <summary>Ends a cloak if there is an enemy in the room. The stronger first attack ends in any case.</summary>
    public void CloakBreak()
    {
        if (Cloaking && CurrentRoomHasEnemy)
        {
            CloakingFrame = 0;
            if (IsOnAnotherShip) CurrentRoom?.TriggerModules(this);
        }
        firstAttackModifier = 1;
    }

    public void ModifyStats(EnhancementType type, double modifier) =>
        Character.currentStats.ModifyStatsFromEnhancementType(type, modifier);

    /// <summary>The crew member's collection may prevent a status effect.</summary>
    private bool Prevents => Collection?.EnhancementType == EnhancementType.PreventStatusSkill;

    /// <summary>
    /// Uses the crew member's protection against an effect. Returns how long the effect then lasts; null if it was
    /// prevented.
    /// </summary>
    private int? ResistEffect(int length, int current, GameEntity? source, bool ignoreCollection,
        CollectionTriggerType trigger)
    {
        if (IsInvulnerable || IsPhaseShifted || length <= current || UsePrevention()) return null;
        if (ignoreCollection) return length;
        var left = 0.0;
        if (!CheckCollectionAbility(trigger, ref left, length, source as CharacterBattleEntity, targetRoom: null,
                triggerArgument: length))
            return length;
        // The ability's answer is the length of the effect: 0 if the ability does anything other than lessen it.
        return Prevents || IsInvulnerable || IsPhaseShifted ? null : BattleMath.ToInt(left);
    }

    /// <summary>Prevents an effect if an ability still protects the crew member from the next few.</summary>
    private bool UsePrevention()
    {
        if (QVBattleCharacter is not { PreventStatusCount: >= 1 } record) return false;
        record.PreventStatusCount--;
        return true;
    }
}
