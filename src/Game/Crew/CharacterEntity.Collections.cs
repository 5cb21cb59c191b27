using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A halo for crew that serves with enough others of the same collection.</summary>
public partial class CharacterEntity
{
    /// <summary>Activates the collection's bonus if enough members of the group serve together.</summary>
    public void CheckCollections(string groupKey)
    {
        Character.collectionBonus.Reset();
        if (!CurrentRoom.IsAlive() || Character.CharacterDesign is not { CollectionDesignId: not 0 } design) return;
        var found = CollectionManager.Instance.GetCharacterCollection(design.CollectionDesignId, groupKey);
        if (found?.IsActive != true)
        {
            Hide(passiveAura);
            return;
        }
        if (passiveAura.IsAlive() && found.collectionDesign.HaloQvAnimation is { } halo)
        {
            AnimationManager.AddAnimationToObject(passiveAura, halo).Loops = true;
            passiveAura.Size = new Vector2(30, container.Height);
            passiveAura.Get<Image>()!.Color = found.collectionDesign.Color;
            passiveAura.Active = true;
        }
        Character.collectionBonus.InitializeCollection(found, forceMin: false);
    }
}
