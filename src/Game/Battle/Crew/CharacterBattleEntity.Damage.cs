using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Damage, healing and what lasts. All in hundredths and frames.</summary>
public partial class CharacterBattleEntity
{
    /// <summary>Gives the damage that was asked for.</summary>
    public double TakeDamage(GameEntity? source, double damage) => Later.Answer<double>();
    public double TakeDamage(double damage) => Later.Answer<double>();
    public void TakeFireDamage(double damage, GameEntity? source) => Later.Answer();
    public void ReceiveHealing(double hpRestored, GameEntity? source) => Later.Answer();
    public void HealAnimation() => Later.Answer();

    public void TakeStunEffect(int stunFrame, GameEntity? source, bool ignoreCollection, bool breakCloak) => Later.Answer();
    public void TakeFreezeEffect(int freezeFrame, GameEntity? source, bool ignoreCollection, bool cloakBreak) => Later.Answer();
    public void TakePoisonEffect(int poisonFrame, GameEntity? source, bool ignoreCollection) => Later.Answer();
    public void CureStatusEffects() => Later.Answer();
    public void SetFireToRoom(int fireLength) => Later.Answer();
    public void ModifyStats(EnhancementType type, double modifier) => Later.Answer();
    public void Resurrect() => Later.Answer();
    public void CloakBreak() => Later.Answer();
    public void RegenerateStamina() => Later.Answer();
}
