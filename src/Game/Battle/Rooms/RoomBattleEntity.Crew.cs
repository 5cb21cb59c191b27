using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Who stands in the room, who is bound for it, and who waits.</summary>
public partial class RoomBattleEntity
{
    [LivesWithOwner] public new List<CharacterBattleEntity> friendlyCharactersInRoom { get; protected set; } = [];
    [LivesWithOwner] public List<CharacterBattleEntity> enemyCharactersInRoom { get; } = [];

    /// <summary>In the order in which they chose the room: the index is a crew member's place in it.</summary>
    public GenericKeyedCollection<int, CharacterBattleEntity> friendlyTargetingCharacters { get; } = new(static c => c.Character.CharacterId);
    public GenericKeyedCollection<int, CharacterBattleEntity> enemyTargetingCharacters { get; } = new(static c => c.Character.CharacterId);
    public List<CharacterBattleEntity> characterQueue { get; } = [];

    public bool HasAvailableCrewSlots => Later.Answer(friendlyTargetingCharacters.Count < (RoomDesign?.Columns ?? 0));

    /// <summary>A bridge's weight in an escape.</summary>
    public float EscapePoint => Later.Answer<float>();

    public virtual void CharacterEnter(CharacterBattleEntity crew) => Later.Answer();
    public virtual void CharacterLeave(CharacterBattleEntity crew) => Later.Answer();
    public void CharacterAskForQueue(CharacterBattleEntity crew) => Later.Answer();
    public void CharacterLeaveQueue(CharacterBattleEntity crew) => Later.Answer();
    public void CharacterTargeting(CharacterBattleEntity crew) => Later.Answer();
    public void CharacterCancelTarget(CharacterBattleEntity crew) => Later.Answer();

    /// <summary>The crew member's place; behind all others when it has none yet.</summary>
    public int GetCharacterEntryPositionFromRoom(CharacterBattleEntity crew, bool getTrue) => Later.Answer<int>();

    /// <summary>−1 in a full room.</summary>
    public int GetCharacterPositionFromRoom(CharacterBattleEntity crew, bool getTrue) => Later.Answer<int>();

    /// <summary>Somebody to fight who has arrived. Forgets the dead, so only steps may ask.</summary>
    public CharacterBattleEntity? GetAttackableCharacter(bool sameSideWithRoom) => Later.Answer<CharacterBattleEntity?>();

    /// <summary>The living, lent until the step ends.</summary>
    public List<CharacterBattleEntity> GetEnemyCharacterEntitiesInRoom(bool getInvulnerable, bool getCloaked) => Later.Answer<List<CharacterBattleEntity>>();
    public List<CharacterBattleEntity> GetFriendlyCharacterEntitiesInRoom(bool getInvulnerable, bool getCloaked) => Later.Answer<List<CharacterBattleEntity>>();

    public bool CheckLinkFromCharacterEntity(CharacterBattleEntity crew) => Later.Answer<bool>();
    public bool IsCharacterInAdjacentRoom(CharacterBattleEntity crew) => Later.Answer<bool>();
    public bool CanTriggerRecallModule(CharacterBattleEntity crew) => Later.Answer<bool>();

    public int FriendlyTargetingCountWithReference(GameEntity entity, int stopValue) => Later.Answer<int>();
    public int EnemyTargetingCountWithReference(GameEntity entity, int stopValue) => Later.Answer<int>();
    public int FriendlyCountWithReference(GameEntity entity) => Later.Answer<int>();
    public int EnemyCountWithReference(GameEntity entity) => Later.Answer<int>();

    public void AffectedByMedicalSkill(CharacterBattleEntity healer, int medical, bool percentBased) => Later.Answer();
    public void DamageEnemyCrewsOfCrewInRoom(CharacterBattleEntity crew, double damage) => Later.Answer();
    public void TriggerModules(CharacterBattleEntity crew, bool forceTrigger) => Later.Answer();
    public void ModuleMakeEffect(ModuleBattleEntity module) => Later.Answer();
}
