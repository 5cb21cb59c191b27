using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Moves, levels, merges and ejects crew by hand.</summary>
public sealed class CrewHandling : HomePart
{
    /// <summary>What the pointer does to a figure on the ship or to a card.</summary>
    public void CrewInputEvent(SceneObject button, PointerKind type, PointerEvent data) => Later.Answer();

    public void UpgradeCharacter(CharacterEntity entity, Action? closeAction, Action? cancelAction) => Later.Answer();
    public void EjectCrew(CharacterEntity entity, bool playEjectSound) => Later.Answer();
    public void RefreshCharacterInInventory(QVMainCharacter character) => Later.Answer();

    public void StartPrestigeMerge(int prestigeCost, QVServerMessage? error) => Later.Answer();
    public void MergedCharacterDownloaded(QVServerMessage? error, QVMainCharacter? mergedCharacter, int prestigeCost) => Later.Answer();
    public void MergedCharacterAssetsDownloaded(QVMainCharacter mergedCharacter) => Later.Answer();

    /// <summary>Recomputes what crew of one collection gives when it serves together.</summary>
    public void CheckCharacterCollections() => Later.Answer();
}
