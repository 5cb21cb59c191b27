using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Makes the figures of crew members, each from the template of its scene.</summary>
public partial class CharacterManager
{
    private static readonly PointerKind[] HandledKinds =
        [
            PointerKind.Enter, PointerKind.Exit, PointerKind.Click, PointerKind.BeginDrag, PointerKind.Drag,
            PointerKind.EndDrag, PointerKind.Down, PointerKind.Up, PointerKind.Scroll
        ];

    /// <summary>Puts a crew member on a ship, into a room if one is given.</summary>
    public SceneObject CreateCrew(EntityCategory category, ShipEntity? ship, RoomEntity? room, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats)
    {
        CharacterEntity figure = category switch
        {
            EntityCategory.Battle => CreateBattleCharacter(ship, room, crew, del),
            EntityCategory.Light => OnShip<CharacterEntity>("CharacterPrefabLight", ship, room, crew, del),
            _ => CreateMainCharacter(ship, room, crew, del),
        };
        if (room.IsAlive())
        {
            if (!room.friendlyCharactersInRoom.Contains(figure)) room.friendlyCharactersInRoom.Add(figure);
            ResetCrewPlacement(figure, room);
        }
        figure.showsStats = showsStats;
        if (showsStats) figure.AcceptPresses();
        if (category == EntityCategory.Main) figure.InitializeAnimation();
        return figure.Object;
    }

    /// <summary>Makes a figure for a ship in the home scene, or for a ship that the player looks at.</summary>
    public CharacterMainEntity CreateMainCharacter(ShipEntity? ship, RoomEntity? room, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del) =>
            OnShip<CharacterMainEntity>("CharacterPrefabMain", ship, room, crew, del);

    /// <summary>Makes a figure for a battle, even one that has already begun.</summary>
    public CharacterBattleEntity CreateBattleCharacter(ShipEntity? ship, RoomEntity? room, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del) =>
            OnShip<CharacterBattleEntity>("CharacterPrefabBattle", ship, room, crew, del);

    /// <summary>Makes a figure from widgets, for panels, lists and scenes without a ship.</summary>
    public CharacterUIEntity CreateUICharacter(ShipEntity? ship, RoomEntity? room, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del, SceneObject? parent = null)
    {
        // Lists of crew may have cells of another shape.
        var template = parent.OrNull()?.Get<CrewHolder>()?.figure ?? Templates.Current.Get("CharacterPrefabUI");
        var figure = template.Make<CharacterUIEntity>(parent.OrNull() ?? ship.OrNull()?.characterLayer);
        Set(figure, ship, room, crew, del);
        return figure;
    }

    /// <summary>Makes a figure for a menu or a list.</summary>
    public SceneObject CreateNonStandardCrew(ShipEntity? ship, SceneObject parent, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats)
    {
        var figure = CreateUICharacter(ship, room: null, crew, del, parent);
        // A list with a layout places the figure itself.
        if (parent.Get<LayoutGroup>() == null) figure.Object.LocalPosition = default;
        figure.showsStats = showsStats;
        if (figure.newMarker.IsAlive()) figure.newMarker.Active = crew.IsNewThisSession;
        return figure.Object;
    }

    /// <summary>Makes a figure just for show, outside any ship.</summary>
    public CharacterUIEntity CreateFigure(SceneObject place, QVCharacter crew, bool showsStats = false) =>
        CreateNonStandardCrew(ship: null, place, crew, del: null, showsStats).Get<CharacterUIEntity>()!;

    /// <summary>Makes a moving figure outside any ship, in the world.</summary>
    public SceneObject CreateNonStandardCrewNew(ShipEntity? ship, SceneObject parent, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats, bool changeLayer)
    {
        var figure = CreateMainCharacter(ship, room: null, crew, del);
        // The pet is an object of its own, and has to come along.
        foreach (var thing in (SceneObject?[])[figure.Object, figure.pet])
        {
            if (!thing.IsAlive()) continue;
            if (changeLayer) thing.SetLayerRecursively(parent.Layer);
            thing.SetParent(parent, keepPlace: false);
        }
        figure.Object.LocalScale = Vector3.One;
        figure.Object.LocalPosition = default;
        figure.showsStats = showsStats;
        return figure.Object;
    }

    /// <summary>Makes a figure that shows what a design looks like, in a skin if one is given.</summary>
    public SceneObject CreateMenuUICharacter(CharacterDesign design, SceneObject container, Skin? skin = null)
    {
        var figure = CreateFigure(container, new QVCharacter
        {
            CharacterDesignId = design.CharacterDesignId, CharacterName = design.CharacterDesignName,
            SkinId = skin?.SkinId ?? 0
        });
        figure.StandStill();
        return figure.Object;
    }

    /// <summary>Makes a figure that shows a crew member as a reward.</summary>
    public SceneObject CreateCrewPrefab(SceneObject container, QVCharacter crew, bool hideHpBar)
    {
        var figure = CreateUICharacter(ship: null, room: null, crew, del: null, container);
        figure.showsStats = false;
        if (hideHpBar && figure.barContainer.IsAlive()) figure.barContainer.Active = false;
        return figure.Object;
    }

    /// <summary>Null for an ability without a picture.</summary>
    public static SpriteDesign? SkillSprite(SpecialAbilityType ability)
    {
        var key = AbilitySpriteKeyFromEnum(ability);
        return key == NoSprite ? null : SpriteManager.GetSpriteByKey(key);
    }

    /// <summary>Fetches the pictures of a design; goes on either way.</summary>
    public void FetchCharacterImageAsset(int id, Action? del)
    {
        var files = GetRequiredFileIDStackForCharacterDesign(GetCharacterDesignByID(id), characterSpritesOnly: false,
            includeActionSprites: true);
        AlertController.StartAssetDownload(files, endAction: _ => del?.Invoke());
    }

    public static HashSet<int> GetRequiredFileIDStackForCharacterDesign(CharacterDesign? design,
        bool characterSpritesOnly, bool includeActionSprites)
    {
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, design, characterSpritesOnly, includeActionSprites);
        return files;
    }

    public static void SetCharacterEventTriggers(SceneObject figureObject, SceneObject container,
        Action<SceneObject, PointerKind, PointerEvent>? del)
    {
        if (del == null) return;
        figureObject.GetOrAdd<ButtonData>().buttonType = ButtonType.Character;
        foreach (var kind in HandledKinds)
            SharedManager.SetEventTrigger(container, kind, data => del(figureObject, kind, data));
    }

    private static T OnShip<T>(string template, ShipEntity? ship, RoomEntity? room, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del) where T : CharacterEntity
    {
        var figure = Templates.Current.Get(template).Make<T>(ship.OrNull()?.characterLayer);
        Set(figure, ship, room, crew, del);
        return figure;
    }

    private static void Set(CharacterEntity figure, ShipEntity? ship, RoomEntity? room, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del)
    {
        figure.Object.Name = string.Create(CultureInfo.InvariantCulture, $"{crew.CharacterName}-{crew.CharacterId}");
        figure.SetCharacterEntity(ship, room, crew);
        SetCharacterEventTriggers(figure.Object, figure.container, del);
        figure.InitializeAlliance();
        figure.ApplyGroupColor();
        if (ship.IsAlive() && !ship.characterEntities.Contains(figure)) ship.characterEntities.Add(figure);
        if (crew.IsAvailable) figure.ShowGears();
    }
}
