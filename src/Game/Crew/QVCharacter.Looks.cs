namespace Quorvane.Game;

/// <summary>How it looks, with the skin that the player chose.</summary>
public partial class QVCharacter
{
    /// <summary>For crew these numbers mean head, body and legs: from 1 on standing, from 4 on in action.</summary>
    private const SpriteType FirstStanding = (SpriteType)1, FirstActing = (SpriteType)4;

    private static readonly Skin?[] Bare = new Skin?[3];

    private Skin? skin;
    private Skin?[] standardSkins = Bare, actionSkins = Bare;
    private SpriteDesign? profileSprite;

    [NotXml]
    public SpriteDesign? ProfileSprite
    {
        get => profileSprite ?? CharacterDesign?.ProfileSprite;
        set => profileSprite = value;
    }

    public Skin? AssignedSkin
    {
        get
        {
            if (SkinId == (skin?.SkinId ?? 0)) return skin;
            if (SkinId == 0 || UserManager.GetSkinBySkinId(SkinId) is not { } chosen)
            {
                skin = null;
                standardSkins = Bare;
                actionSkins = Bare;
                return null;
            }
            standardSkins = Parts(chosen, FirstStanding, static part => part.StandardSpriteId);
            actionSkins = Parts(chosen, FirstActing, static part => part.ActionSpriteId);
            skin = chosen;
            return chosen;
        }
    }

    /// <summary>
    /// By <see cref="CharacterPartType"/>, what the skin puts in place of a part's first or second picture.
    /// </summary>
    public Skin?[] StandardSkins => AssignedSkin == null ? Bare : standardSkins;
    public Skin?[] ActionSkins => AssignedSkin == null ? Bare : actionSkins;

    private Skin?[] Parts(Skin chosen, SpriteType first, Func<QVCharacterPart, int> spriteOf)
    {
        var found = new Skin?[3];
        var root = CharacterDesign?.RootCharacterDesign ?? CharacterDesign;
        for (var i = 0; i < found.Length && i < root?.CharacterParts.Count; i++)
            found[i] = UserManager.GetSkinBySkinSetIdAndSpriteId(first + i, chosen.SkinSetId,
                spriteOf(root.CharacterParts[i]), root.CharacterDesignId, raceId: 0);
        return found;
    }
}
