using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Looks at both ships with all their rooms, from near at one of them, or from afar at their hulls.</summary>
public sealed class BattleCamera : SpaceCamera, IBattleCamera
{
    private const float TravelTime = 0.5f, Throw = 7, ShakeTime = 0.4f, EndRise = 62, LowHealth = 0.125f, NamesFrom = 1.3f;
    private const int AbilityLevel = 10;

    /// <summary>Where whole steps are too small for names, both ships are seen a step and a half near at most.</summary>
    private const float MostBetween = 38 * Part;

    /// <summary>What the display keeps above and below the rooms, and what a tip takes besides where there is room.</summary>
    private const float Display = 54, Tip = 16;

    /// <summary>What the outermost rooms may lose at the window's sides where whole ones would be too small for names. Weapons lose nothing.</summary>
    private const float Cut = 10;

    /// <summary>What the lowest row may lose to the weapons if a tip then hides no names.</summary>
    private const float CutBelow = 10;

    [LivesWithOwner] private BattleField? field;

    /// <summary>The ship that is seen alone. The view rises and sinks with it.</summary>
    [LivesWithOwner] private ShipBattleEntity? inView;

    /// <summary>It is lost, and the view falls with it.</summary>
    private bool isWreck;

    /// <summary>Half the width and height of both ships with the space between.</summary>
    private Vector2 reach;

    /// <summary>The place of all rooms: of each ship at rest, and of both wherever they rise and sink to.</summary>
    private Rect ownRooms, enemyRooms, allRooms;

    /// <summary>Those of both ships, at rest.</summary>
    private Rect weapons;

    private static float Unit => Canvas.ScaleFor(Screen.Current.Size);

    /// <summary>Pixels of a unit on the canvas: sprites are as large as texts ask.</summary>
    private static float Usual => MathF.Max(1, MathF.Round(Unit));

    /// <summary>The step at which both ships are seen: a whole one, unless rooms would have no names there.</summary>
    private float Both
    {
        get
        {
            var whole = Largest(allRooms) is >= NamesFrom and var clear ? clear : Math.Min(Largest(allRooms, Cut), Largest(weapons));
            var between = MathF.Floor(Math.Min(Fitting(allRooms), MostBetween) / Part) * Part;
            return Math.Min(whole < NamesFrom && between >= NamesFrom ? between : whole, Nearest);
        }
    }

    protected override float Between => Both;
    protected override float Farthest => Steps.LastOrDefault(step => step < Both, Both);
    protected override float Nearest => Usual * 2;
    protected override bool MayMove => Hud.allowInput && !Hud.isDragging && !TutorialManager.ScreenLock && MenuPanelController.IsCameraPlayerInputAllowed;

    /// <summary>A wreck is seen to burn from within, however far away.</summary>
    private bool AreHullsClosed => !isWreck && pixels < (Both + Farthest) / 2;

    private static BattleSceneUIManager Hud => BattleSceneController.Instance!.hud;

    public void Begin(BattleField battle)
    {
        field = battle;
        var (own, enemy) = (battle.attackingShipEntity, battle.defendingShipEntity);
        reach = new Vector2((float)(enemy.Position.x + enemy.Width / 2 - own.Position.x + own.Width / 2), (float)Math.Max(own.Height, enemy.Height)) / 2;
        ownRooms = Around(own.Rooms);
        enemyRooms = Around(enemy.Rooms);
        allRooms = Around([.. own.Rooms, .. enemy.Rooms]);
        List<RoomBattleEntity> armed = [.. own.Rooms.Concat(enemy.Rooms).Where(static room => room.RoomDesign?.CategoryType == CategoryType.Weapon)];
        weapons = armed.Count > 0 ? Around(armed) : allRooms with { X = allRooms.Center.X, Width = 0 };
        const float Drift = (float)ShipBattleEntity.Drift;
        allRooms = allRooms with { Y = allRooms.Y - Drift / 2, Height = allRooms.Height + 2 * Drift };
        Accompany(null);
        Resize();
        Apply();
        NameRooms(pixels >= NamesFrom, anew: true, own, enemy);
    }

    /// <summary>Goes to a ship. The display marks whose it is.</summary>
    public void Focus(ShipBattleEntity ship)
    {
        Accompany(ship);
        Glide(Goal);
        var isOwn = ship == field!.attackingShipEntity;
        TutorialManager.StepComplete(isOwn ? TutorialStep.ShowSelfShip : TutorialStep.ShowEnemyShip);
        if (isOwn && Hud.orders.AreTaken) TellOfCrew(ship);
    }

    /// <summary>Goes to a ship, or from there back to both. A lesson only leads there.</summary>
    public void Visit(ShipBattleEntity ship)
    {
        if (inView == ship && !TutorialManager.ScreenLock) ShowBoth();
        else Focus(ship);
    }

    public void ShowBoth()
    {
        Accompany(null);
        Glide(Goal);
    }

    private static void TellOfCrew(ShipBattleEntity ship)
    {
        TutorialManager.ShowTip(TutorialTip.CrewOrder);
        if (ship.Crew.Exists(static member => member.Character is { Level: >= AbilityLevel, CharacterDesign.SpecialAbilityType: not SpecialAbilityType.None })) TutorialManager.ShowTip(TutorialTip.SpecialAbility);
    }

    /// <summary>Opens a ship's rooms to the view, so that the player can aim at them or send crew there.</summary>
    public void Reveal(ShipBattleEntity ship)
    {
        if (AreHullsClosed || inView != null && inView != ship || !IsSeen(ship)) ShowBoth();
    }

    /// <summary>The beaten ship burns above the result.</summary>
    public void LookUpTo(ShipBattleEntity ship)
    {
        Accompany(ship, asWreck: true);
        Glide(Goal);
    }

    public void PanCameraToTarget(SceneObject target) => Glide((MiddleOf(target) - carried, pixels));

    /// <summary>Away from the enemy, and back. Until it stands, nothing pushes it anew: it would tremble half the fight long.</summary>
    public void Shake(SceneObject thing, int percent)
    {
        var drawn = thing.DrawOffset;
        if (drawn.Place.X != 0) return;
        var way = Throw * percent / 100 * (thing == field!.attackingShipEntity.Object ? -1 : 1);
        Tweens.Current.Lead(thing, "shake", static () => 0f, part => drawn.Place = drawn.Place with { X = way * 4 * part * (1 - part) }, 1f, ShakeTime);
    }

    /// <summary>Some ship is nearly lost: only the own one is a warning, on whichever side.</summary>
    public void StartLowHealthIndicator() =>
        Hud.lowHealth.Object.Active = field != null && (field.defendingShipEntity.IsSeenAsOwn ? field.defendingShipEntity : field.attackingShipEntity) is var own && own.Hp <= own.MaxHp * LowHealth;
    public void StopLowHealthIndicator() => Hud.lowHealth.Object.Active = false;

    protected override void OnFrame()
    {
        if (field == null) return;
        base.OnFrame();
        // The player has moved the view away from the ship that it followed.
        if (inView != null && !isWreck && !isTravelling && (!IsSeen(inView) || wanted <= Both && wanted < Goal.Scale)) Accompany(null);
        foreach (var ship in (ShipBattleEntity[])[field.attackingShipEntity, field.defendingShipEntity]) ship.CloseHull(AreHullsClosed);
        NameRooms(pixels >= NamesFrom, anew: false, field.attackingShipEntity, field.defendingShipEntity);
        BattleSceneController.Instance!.space.Farness = Usual > Farthest ? (Usual - pixels) / (Usual - Farthest) : 0;
    }

    /// <summary>The ships have moved by now.</summary>
    protected override void OnLateFrame()
    {
        if (inView == null) return;
        carried = Way();
        Apply();
    }

    protected override void Resize()
    {
        if (field == null) return;
        // A flight of the view would end where its goal was in the old window.
        TakeOver();
        (eye, wanted) = Goal;
        pixels = wanted;
    }

    protected override Vector2 Inside(Vector2 wish) => Vector2.Clamp(wish, -reach, reach);

    /// <summary>Where the view rests, and how near.</summary>
    private (Vector2 Eye, float Scale) Goal
    {
        get
        {
            if (inView == null)
            {
                var (middle, half) = (Facing(allRooms, Both), Screen.Current.Width / 2f / Both);
                return (middle with { X = Math.Min(Math.Max(middle.X, weapons.XMax - half), weapons.X + half) }, Both);
            }
            if (isWreck) return (new Vector2((float)inView.Position.x, inView.Object.LocalPosition.Y - inView.Risen - EndRise), inView.Width * Usual > Screen.Current.Width ? Math.Max(1, MathF.Floor(Usual / 2)) : Usual);
            var rooms = PlaceOf(inView);
            var near = Math.Clamp(Largest(rooms), Usual, Nearest);
            return (Facing(rooms, near, isNear: true), near);
        }
    }

    /// <summary>The largest whole step at which all these rooms keep clear of the display.</summary>
    private static float Largest(Rect rooms, float cut = 0) => Steps.LastOrDefault(step => step <= Fitting(rooms, cut), Steps[0]);

    private static float Fitting(Rect rooms, float cut = 0)
    {
        var free = Screen.Current.Size - new Vector2(0, 2 * Display * Unit);
        return Math.Min(free.X / (rooms.Width - 2 * cut), free.Y / rooms.Height) + 0.0001f;
    }

    /// <summary>
    /// In the middle, if possible above the crew and below a tip. Near a ship the tip comes first: it would hide what the top row is
    /// called. Rooms that are too high begin right below the status panels.
    /// </summary>
    private static Vector2 Facing(Rect rooms, float step, bool isNear = false)
    {
        var spare = Screen.Current.Height - 2 * Display * Unit - rooms.Height * step;
        var free = Math.Max(0, spare - Math.Max(0, (Hud.crew.Top - Display) * Unit));
        var above = Math.Max(free / 2, Math.Min(isNear && spare + CutBelow * step >= Tip * Unit ? Tip * Unit : free, Tip * Unit));
        return new(rooms.Center.X, rooms.YMax - (Screen.Current.Height / 2f - Display * Unit - above) / step);
    }

    /// <summary>The window lies about the ship's middle, or within its rooms.</summary>
    private bool IsSeen(ShipBattleEntity ship)
    {
        var (rooms, half) = (PlaceOf(ship), Screen.Current.Size / 2 / pixels);
        return Rect.Between(eye - half, eye + half).Contains(rooms.Center) || rooms.Contains(eye);
    }

    private Rect PlaceOf(ShipBattleEntity ship) => ship == field!.attackingShipEntity ? ownRooms : enemyRooms;

    private static Rect Around(List<RoomBattleEntity> rooms)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var room in rooms)
        {
            var (middle, half) = (MiddleOf(room.Object), room.Object.Size / 2);
            min = Vector2.Min(min, middle - half);
            max = Vector2.Max(max, middle + half);
        }
        return Rect.Between(min, max);
    }

    /// <summary>The view stays where it is, and moves with the ship from now on.</summary>
    private void Accompany(ShipBattleEntity? ship, bool asWreck = false)
    {
        var before = carried;
        inView = ship;
        isWreck = asWreck;
        carried = Way();
        eye += before - carried;
        Hud.ShowInView(ship);
    }

    private Vector2 Way() => inView == null ? default : new Vector2(0, inView.Risen) + (isWreck ? inView.Object.DrawOffset.Place : default);

    private void Glide((Vector2 Eye, float Scale) goal)
    {
        var (fromEye, fromPixels) = (eye, pixels);
        wanted = goal.Scale;
        Travel(TravelTime, 0, Ease.QuadInOut, part =>
        {
            pixels = part >= 1 ? goal.Scale : fromPixels + (goal.Scale - fromPixels) * part;
            eye = Vector2.Lerp(fromEye, goal.Eye, part);
        });
    }
}
