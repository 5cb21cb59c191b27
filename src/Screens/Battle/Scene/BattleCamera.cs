using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Looks at both whole ships, from near at the rooms of one, or from afar at closed hulls.</summary>
public sealed class BattleCamera : SpaceCamera, IBattleCamera
{
    private const float TravelTime = 0.5f, Throw = 7, ShakeTime = 0.4f, EndRise = 62, LowHealth = 0.125f;

    /// <summary>
    /// The least share of their size that ships keep when the scale is rounded down to whole pixels, and the space
    /// beside the hulls.
    /// </summary>
    private const float Whole = 0.9f, Beside = 8;

    /// <summary>The largest share of their size that both ships have when they are seen from afar.</summary>
    private const float Afar = 0.8f;

    /// <summary>
    /// The height that the display takes above and below the ships, and what a tip takes as well if there is room.
    /// </summary>
    private const float Display = 54, Tip = 16;

    /// <summary>
    /// The part of the lowest row of rooms that the bar of weapons may cover, if a tip then hides no names.
    /// </summary>
    private const float CutBelow = 10;

    [LivesWithOwner] private BattleField? field;

    /// <summary>The ship that is seen alone. The view rises and sinks with it.</summary>
    [LivesWithOwner] private ShipBattleEntity? inView;

    /// <summary>The ship in view is lost, and the view falls with it.</summary>
    private bool isWreck;

    /// <summary>The place of both hulls with the space between and beside them. They drift about its middle.</summary>
    private Rect ships;

    /// <summary>The place of each ship's rooms, at rest.</summary>
    private Rect ownRooms, enemyRooms;

    /// <summary>How high the row of faces reached when the view was last fitted to the window.</summary>
    private float faces;

    private static float Unit => Canvas.ScaleFor(Screen.Current.Size);

    /// <summary>Pixels for a unit: sprites are enlarged as much as the texts on the canvas.</summary>
    private static float Usual => MathF.Max(1, MathF.Round(Unit));

    /// <summary>
    /// The scale at which both ships are seen: a cell takes whole
    /// pixels there, and where little is lost, a sprite's pixel, too.
    /// </summary>
    private float Both
    {
        get
        {
            var largest = Math.Max(MathF.Floor(Fitting(ships) / CellStep) * CellStep, Steps[0]);
            var whole = MathF.Floor(largest);
            return Math.Min(whole > 1 && whole >= Whole * largest ? whole : largest, Nearest);
        }
    }

    protected override float Between => Both;
    protected override float Farthest => Steps.LastOrDefault(step => step <= Afar * Both, Both);
    protected override float Nearest => Usual * 2;

    /// <summary>Steps close to the view of both ships are left out: the wheel would seem to do nothing there.</summary>
    protected override float[] RestScales =>
        [.. Steps.Where(step => step <= Farthest || step > Both / Whole).Append(Both).Order()];

    protected override bool MayMove => Hud.allowInput && !Hud.isDragging && !TutorialManager.ScreenLock
        && MenuPanelController.IsCameraPlayerInputAllowed;

    /// <summary>
    /// Hulls are closed when they are seen from afar. A wreck stays open, so that it is seen to burn from within.
    /// </summary>
    private bool AreHullsClosed => !isWreck && pixels < (Both + Farthest) / 2;

    private static BattleSceneUIManager Hud => BattleSceneController.Instance!.hud;

    public void Begin(BattleField battle)
    {
        field = battle;
        var (own, enemy) = (battle.attackingShipEntity, battle.defendingShipEntity);
        var height = (float)Math.Max(own.Height, enemy.Height);
        var stern = (float)(own.Position.x - own.Width / 2) - Beside;
        var width = (float)(enemy.Position.x + enemy.Width / 2) + Beside - stern;
        ships = new Rect(stern, (float)(own.Position.y + ShipBattleEntity.Drift / 2) - height / 2, width, height);
        ownRooms = Around(own.Rooms);
        enemyRooms = Around(enemy.Rooms);
        Follow(ship: null);
        Resize();
        Apply();
        NameRooms(on: pixels > 1, isNew: true, own, enemy);
    }

    /// <summary>Goes to a ship. The display marks whose it is.</summary>
    public void Focus(ShipBattleEntity ship)
    {
        Follow(ship);
        Glide(Goal);
        var isOwn = ship == field!.attackingShipEntity;
        TutorialManager.StepComplete(isOwn ? TutorialStep.ShowSelfShip : TutorialStep.ShowEnemyShip);
        if (isOwn && Hud.orders.AreAccepted) ShowCrewTips(ship);
    }

    /// <summary>Moves the view to a ship, or from there back to both. In a lesson it never goes back.</summary>
    public void Visit(ShipBattleEntity ship)
    {
        if (inView == ship && !TutorialManager.ScreenLock) ShowBoth();
        else Focus(ship);
    }

    public void ShowBoth()
    {
        Follow(ship: null);
        Glide(Goal);
    }

    private static void ShowCrewTips(ShipBattleEntity ship)
    {
        TutorialTips.ShowTip(TutorialTip.CrewOrder);
        if (ship.Crew.Exists(static member => member.Character is
            {
                Level: >= CharacterManager.SuperPowerLevel,
                CharacterDesign.SpecialAbilityType: not SpecialAbilityType.None
            }))
            TutorialTips.ShowTip(TutorialTip.SpecialAbility);
    }

    /// <summary>Opens a ship's rooms to the view, so that the player can aim at them or send crew there.</summary>
    public void Reveal(ShipBattleEntity ship)
    {
        var isOtherInView = inView != null && inView != ship;
        if (AreHullsClosed || isOtherInView || !IsSeen(ship)) ShowBoth();
    }

    /// <summary>Moves the view to a beaten ship, which burns above the battle's result.</summary>
    public void LookUpAt(ShipBattleEntity ship)
    {
        Follow(ship, asWreck: true);
        Glide(Goal);
    }

    public void PanCameraToTarget(SceneObject target) => Glide((MiddleOf(target) - carried, pixels));

    /// <summary>
    /// Pushes a ship away from the enemy, and lets it come back. Until then a new push does nothing, or the ship would
    /// tremble for half the battle.
    /// </summary>
    public void Shake(SceneObject thing, int percent)
    {
        var drawn = thing.DrawOffset;
        if (drawn.Place.X != 0) return;
        var way = Throw * percent / 100 * (thing == field!.attackingShipEntity.Object ? -1 : 1);
        // The last factors lead from 0 through 1 back to 0.
        Tweens.Current.Animate(thing, "shake", static () => 0f,
            part => drawn.Place = drawn.Place with { X = way * 4 * part * (1 - part) }, 1f, ShakeTime);
    }

    /// <summary>
    /// Called when either ship is nearly lost. Only the player's own ship is worth a warning, on whichever side it is.
    /// </summary>
    public void StartLowHealthIndicator()
    {
        var own = field?.defendingShipEntity.IsSeenAsOwn == true
            ? field.defendingShipEntity
            : field?.attackingShipEntity;
        Hud.lowHealth.Object.Active = own != null && own.Hp <= own.MaxHp * LowHealth;
    }

    public void StopLowHealthIndicator() => Hud.lowHealth.Object.Active = false;

    protected override void OnFrame()
    {
        if (field == null) return;
        // In a window of another width the faces find their places only after the view has found its own.
        if (Hud.crew.Top != faces) Resize();
        base.OnFrame();
        if (inView != null && !isWreck && !isTraveling)
        {
            // The player has moved the view away from the ship that it followed, or drawn back from it.
            var isFarther = wanted <= Both && wanted < Goal.Scale;
            if (isFarther || !IsSeen(inView)) Follow(ship: null);
        }
        foreach (var ship in (ShipBattleEntity[])[field.attackingShipEntity, field.defendingShipEntity])
            ship.CloseHull(AreHullsClosed);
        NameRooms(on: pixels > 1, isNew: false, field.attackingShipEntity, field.defendingShipEntity);
        BattleSceneController.Instance!.space.Farness = Usual > Farthest ? (Usual - pixels) / (Usual - Farthest) : 0;
    }

    /// <summary>Follows the ship in view, once all ships have moved in this frame.</summary>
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
        faces = Hud.crew.Top;
        (eye, wanted) = Goal;
        pixels = wanted;
    }

    protected override Vector2 Inside(Vector2 wish) =>
        Vector2.Clamp(wish, new(ships.X, ships.Y), new(ships.XMax, ships.YMax));

    /// <summary>Where the view rests, and how near.</summary>
    private (Vector2 Eye, float Scale) Goal
    {
        get
        {
            if (inView == null) return (ships.Center - new Vector2(0, Lift / Both), Both);
            if (isWreck)
                return (new Vector2((float)inView.Position.x, inView.Object.LocalPosition.Y - inView.Risen - EndRise),
                    inView.Width * Usual > Screen.Current.Width ? Math.Max(1, MathF.Floor(Usual / 2)) : Usual);
            var rooms = PlaceOf(inView);
            var near = Math.Clamp(Steps.LastOrDefault(step => step <= Fitting(rooms), Steps[0]), Usual, Nearest);
            return (Facing(rooms, near), near);
        }
    }

    /// <summary>
    /// How far above the middle both ships are seen, in pixels: a row of faces above the weapons then hides none of the
    /// player's rooms, unless the status panels would hide the hulls.
    /// </summary>
    private float Lift
    {
        get
        {
            if (!Hud.crew.IsAboveWeapons) return 0;
            var middle = Screen.Current.Height / 2f;
            var hidden = Hud.crew.Top * Unit - (middle - (ships.Center.Y - ownRooms.Y) * Both);
            var free = middle - Display * Unit - ships.Height / 2 * Both;
            return Math.Max(0, Math.Min(hidden, free));
        }
    }

    /// <summary>The largest scale at which a place stays clear of the display.</summary>
    private static float Fitting(Rect place)
    {
        var free = Screen.Current.Size - new Vector2(0, 2 * Display * Unit);
        // What just fits must not fail because of rounding.
        return Math.Min(free.X / place.Width, free.Y / place.Height) + 0.0001f;
    }

    /// <summary>
    /// One ship's rooms in the middle, if possible above the crew and below a tip. The tip comes first: it
    /// would hide what the top row is called. Rooms that are too high begin right below the status panels.
    /// </summary>
    private static Vector2 Facing(Rect rooms, float step)
    {
        var spare = Screen.Current.Height - 2 * Display * Unit - rooms.Height * step;
        var free = Math.Max(0, spare - Math.Max(0, (Hud.crew.Top - Display) * Unit));
        var tip = Tip * Unit;
        var forTip = spare + CutBelow * step >= tip ? tip : Math.Min(free, tip);
        var above = Math.Max(free / 2, forTip);
        return new(rooms.Center.X, rooms.YMax - (Screen.Current.Height / 2f - Display * Unit - above) / step);
    }

    /// <summary>The ship's middle is in the window, or the window's middle is within its rooms.</summary>
    private bool IsSeen(ShipBattleEntity ship)
    {
        var rooms = PlaceOf(ship);
        var half = Screen.Current.Size / 2 / pixels;
        return Rect.Between(eye - half, eye + half).Contains(rooms.Center) || rooms.Contains(eye);
    }

    private Rect PlaceOf(ShipBattleEntity ship) => ship == field!.attackingShipEntity ? ownRooms : enemyRooms;

    private static Rect Around(List<RoomBattleEntity> rooms)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var room in rooms)
        {
            var middle = MiddleOf(room.Object);
            var half = room.Object.Size / 2;
            min = Vector2.Min(min, middle - half);
            max = Vector2.Max(max, middle + half);
        }
        return Rect.Between(min, max);
    }

    /// <summary>The view stays where it is, and moves with the ship from now on.</summary>
    private void Follow(ShipBattleEntity? ship, bool asWreck = false)
    {
        var before = carried;
        inView = ship;
        isWreck = asWreck;
        carried = Way();
        eye += before - carried;
        Hud.ShowInView(ship);
    }

    private Vector2 Way() =>
        inView == null ? default : new Vector2(0, inView.Risen) + (isWreck ? inView.Object.DrawOffset.Place : default);

    private void Glide((Vector2 Eye, float Scale) goal)
    {
        var (fromEye, fromPixels) = (eye, pixels);
        wanted = goal.Scale;
        Travel(TravelTime, delay: 0, Ease.QuadInOut, part =>
        {
            pixels = part >= 1 ? goal.Scale : fromPixels + (goal.Scale - fromPixels) * part;
            eye = Vector2.Lerp(fromEye, goal.Eye, part);
        });
    }
}
