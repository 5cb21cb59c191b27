namespace Quorvane.Game;

/// <summary>Stun, frost and poison. A weaker one never takes the place of a stronger.</summary>
public partial class CharacterBattleEntity
{
    public void TakeStunEffect(int stunFrame, GameEntity? source, bool ignoreCollection, bool breakCloak)
    {
        if (stunFrame < 1 || !Lands(ref stunFrame, StunCount, source, ignoreCollection, CollectionTriggerType.Stun))
            return;
        StunCount = Math.Max(StunCount, stunFrame);
        if (breakCloak) CloakBreak();
    }

    public void TakeFreezeEffect(int freezeFrame, GameEntity? source, bool ignoreCollection = false,
        bool cloakBreak = true)
    {
        if (!Lands(ref freezeFrame, PauseCount, source, ignoreCollection, CollectionTriggerType.Stun)) return;
        PauseCount = Math.Max(PauseCount, freezeFrame);
        if (cloakBreak) CloakBreak();
    }

    public void TakePoisonEffect(int poisonFrame, GameEntity? source, bool ignoreCollection = false)
    {
        if (Lands(ref poisonFrame, PoisonCount, source, ignoreCollection, CollectionTriggerType.Poison))
            PoisonCount = Math.Max(PoisonCount, poisonFrame);
    }

    public void CureStatusEffects() => PoisonCount = StunCount = PauseCount = 0;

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

    /// <summary>The crew member's collection may keep a status effect off.</summary>
    private bool Prevents => Collection?.EnhancementType == EnhancementType.PreventStatusSkill;

    private bool Lands(ref int length, int count, GameEntity? source, bool ignoreCollection,
        CollectionTriggerType trigger)
    {
        if (IsInvulnerable || IsPhaseShifted || length <= count || Shrugged()) return false;
        if (ignoreCollection) return true;
        var left = 0.0;
        if (!CheckCollectionAbility(trigger, ref left, length, source as CharacterBattleEntity, null, length))
            return true;
        // The ability's answer is the length of the effect, whatever else it did.
        length = BattleMath.ToInt(left);
        return !Prevents && !IsInvulnerable && !IsPhaseShifted;
    }

    private bool Shrugged()
    {
        if (QVBattleCharacter is not { PreventStatusCount: >= 1 } record) return false;
        record.PreventStatusCount--;
        return true;
    }
}
