namespace Quorvane.Game;

/// <summary>Effects of passive abilities on crew members.</summary>
internal readonly partial struct PassiveAbility
{
    private bool Strengthen()
    {
        // Option 1 is for the friends in the room, 2 for these and itself.
        bool helpsOthers = option is 1 or 2, helpsItself = option != 1;
        Activate();
        if (!helpsOthers)
        {
            Gain(crew);
            return true;
        }
        foreach (var ally in Frames.Lists.Crew.Copy(crew.AlliesIn(room)))
        {
            if (ally.IsAlive && (helpsItself || ally != crew)) Gain(ally);
        }
        return true;
    }

    private void Gain(CharacterBattleEntity member)
    {
        member.Character.GainTempStats(design.EnhancementType, value);
        ShowGain(member, design.EnhancementType.ToShortString());
    }

    private bool Strike(CharacterBattleEntity enemy, double damage)
    {
        if (!Frames.frameSkipping)
            SoundManager.Instance.PlaySound("CriticalHit.ogg", crew.Object.Position, isGlobal: false);
        return Hurt(enemy, damage);
    }

    private bool Hurt(CharacterBattleEntity enemy, double damage)
    {
        Activate();
        enemy.TakeDamage(crew, damage);
        return true;
    }

    /// <summary>Damages the enemy in return. A hit without an attacker uses up the ability, too.</summary>
    /// <param name="hits">More than one hit counts as one. Without any, nothing is reflected.</param>
    private bool Reflect(double hits, double percent)
    {
        var enemy = Enemy;
        Activate();
        if (hits >= 1) enemy?.TakeDamage(crew, percent / 100 * argument);
        return true;
    }

    private bool Freeze()
    {
        if (Enemy is not { } enemy) return false;
        Activate();
        enemy.TakeFreezeEffect(Whole, crew);
        return true;
    }

    /// <summary>Revives the crew member itself, or the friend that is dying beside it.</summary>
    private bool Revive()
    {
        // The event's argument is the hit points that are left.
        if (argument > 0) return false;
        Activate();
        var dying = Friend;
        dying.reviveTimer = CharacterBattleEntity.REVIVE_DELAY;
        dying.resurrectTriggered = true;
        dying.reviveHpPercent = value / 100;
        return true;
    }

    private bool Drink()
    {
        // A part of the damage done; with option 1, of the victim's full hit points; with option 2, of its own.
        bool usesVictimHp = option == 1, usesOwnHp = option == 2;
        Activate();
        if (usesOwnHp) crew.Hp += Math.Floor(crew.MaxHp * value / 100);
        else if (usesVictimHp)
            crew.Hp += targetCharacter == null ? 0 : Math.Floor(targetCharacter.MaxHp * value / 100);
        else if (value > 0) crew.Hp += Math.Floor(value / 100 * argument);
        return true;
    }

    /// <summary>
    /// Heals the weakest friend in the room. If only the crew member itself is wounded, the use is spent in vain.
    /// </summary>
    private bool Nurse()
    {
        foreach (var ally in crew.AlliesIn(room))
        {
            if (!ally.IsAlive || ally.Hp >= ally.MaxHp) continue;
            Activate();
            room.AffectedByMedicalSkill(crew, Whole, percentBased: option == 1);
            return true;
        }
        return false;
    }

    private bool Refresh()
    {
        if (Friend is not { Stamina: > 0 } friend) return false;
        Activate();
        friend.Stamina += value;
        return true;
    }

    private bool Guard(CharacterBattleEntity friend, double percent, int frames)
    {
        Activate();
        Shield(friend, percent, frames);
        return true;
    }

    private bool GuardAll(double percent, int frames)
    {
        Activate();
        foreach (var ally in crew.AlliesIn(room))
        {
            if (ally.IsAlive) Shield(ally, percent, frames);
        }
        return true;
    }

    private static void Shield(CharacterBattleEntity member, double percent, int frames)
    {
        if (member.QVBattleCharacter is { } record)
        {
            record._damageReduction = percent;
            record.DamageReductionTimeCount = frames;
        }
    }

    /// <summary>
    /// Prevents the next few status effects. With option 1, only the present one is prevented, by the caller.
    /// </summary>
    private bool PreventStatus()
    {
        var preventsPresentOne = option == 1;
        if (preventsPresentOne && argument <= 0) return false;
        Activate();
        if (!preventsPresentOne) Friend.QVBattleCharacter!.PreventStatusCount = Whole;
        return true;
    }

    /// <summary>
    /// Lessens a number of hits. If the event is a hit, it is one of them, but it is lessened only if it has struck the
    /// whole room.
    /// </summary>
    private bool Soften(ref double returnValue, double left, int hits, int direct, double percent)
    {
        Activate();
        if (argument > 0)
        {
            returnValue = Math.Max(0, left);
            hits--;
        }
        crew.AddDamageReductionToQueue(direct, percent, hits);
        return true;
    }

    private bool Relieve(ref double returnValue)
    {
        var left = Math.Min((100 - value) / 100, 1);
        if (argument > 0)
        {
            returnValue = left * argument;
            Activate();
            return true;
        }
        returnValue = argument;
        // Option 1 is for stun and frost alone, 2 for poison alone.
        bool curesStun = option != 2, curesPoison = option != 1;
        var friend = Friend;
        var helps = curesStun && friend.IsPaused || curesPoison && friend.PoisonCount > 0;
        if (!helps) return false;
        Activate();
        if (curesStun)
        {
            friend.PauseCount = Part(friend.PauseCount, left);
            friend.StunCount = Part(friend.StunCount, left);
        }
        if (curesPoison) friend.PoisonCount = Part(friend.PoisonCount, left);
        return true;
    }

    private bool Cast(SpecialAbilityType ability)
    {
        crew.SpendPassiveUse();
        if (Frames.CharacterCastSuperPower(crew, ability, value)) return true;
        crew.GiveBackPassiveUse();
        return false;
    }

    private bool Recharge()
    {
        if (crew.refreshAbilityTimer > 0 || !crew.SpecialUsed) return false;
        crew.refreshAbilityTimer = CharacterBattleEntity.ABILITY_REFRESH_DELAY;
        Activate();
        return true;
    }

    private bool Hasten()
    {
        if (Friend.QVBattleCharacter is not { } record) return false;
        // Option 1 is for walking alone, 2 for running alone.
        bool walksFaster = option != 2, runsFaster = option != 1;
        if (walksFaster) record._walkBonus += Whole;
        if (runsFaster) record._runBonus += Whole;
        Activate();
        return true;
    }

    /// <summary>
    /// Brings the next action forward. The frames already waited are added a second time, so it may come at once.
    /// </summary>
    private bool Hurry()
    {
        var friend = Friend;
        friend.actionCounter += Math.Min(friend.actionCounter + Whole, CharacterBattleEntity.ACTION_FRAME);
        Activate();
        return true;
    }

    private bool Hide(int frames, double percent)
    {
        if (crew.Cloaking) return false;
        crew.CloakingFrame = frames;
        crew.firstAttackModifier = percent / 100 + 1;
        Activate();
        return true;
    }

    private bool Summon()
    {
        if (crew.CurrentRoom is not { } here
                || here.friendlyTargetingCharacters.Count >= (here.RoomDesign?.Columns ?? 0))
            return false;
        if (Designs.Find<CharacterDesign>(option) is not { } summoned) return false;
        Activate();
        // A summoned crew member belongs to no store. Its death must not use up an android that the room has loaded.
        var joined = Frames.CreateTemporaryCrew(id: 0, here, summoned, crew.ShipBattleEntity!, Whole, skin: null);
        joined.QVBattleCharacter!.AndroidItem = null;
        return true;
    }

    private bool GainItem()
    {
        if (Designs.Find<ItemDesign>(option) is not { } gained
                || Friend is not { ShipBattleEntity: { } ship, Character: var wearer } friend)
            return false;
        foreach (var worn in wearer.EquippedItems)
        {
            if (worn.ItemDesign?.ItemSubType == gained.ItemSubType) return false;
        }
        Activate();
        var item = new QVBattleItem
        {
            ItemId = ship.QVBattleShip.NewItemId, ItemDesignId = option, Quantity = 1,
            ShipId = ship.QVShip.ShipId, BonusEnhancementType = gained.EnhancementType, BonusEnhancementValue = value,
        };
        ship.QVBattleShip.AddItemToShip(item);
        wearer.EquippedItems.Add(item);
        if (gained.EnhancementType == EnhancementType.Hp) friend.Hp += value * 100;
        friend.ShowGears();
        return true;
    }

    private static int Part(int count, double left) => BattleMath.ToInt(count * left);
}
