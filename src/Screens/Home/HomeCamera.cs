using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Looks at the player's ship. The view stands still while <see cref="HomeScene.mouseDragging"/> is set, as it is
/// during each drag.
/// </summary>
public sealed class HomeCamera : SpaceCamera
{
    /// <summary>About half a step, so that a cell of the ship takes whole pixels.</summary>
    private const float Half = 13 * CellStep;

    /// <summary>
    /// Room for the notices below the status bars. They come and go, but the ship must keep its size.
    /// </summary>
    private const float MinAbove = 22;

    /// <summary>What the display keeps for itself at the window's edges.</summary>
    public Edges margins = new(90, 34, 70, 38);

    /// <summary>The whole hull keeps clear of the display, not only its rooms.</summary>
    public bool seesHull;

    /// <summary>
    /// What the open inventory takes up in addition; the ship rises above it as far as there is room.
    /// </summary>
    public float inventory = 64;
    private bool isInventoryOpen;
    private float below;

    /// <summary>
    /// The boxes of events and season are wider than the buttons on the right; the ship makes way as far as it can.
    /// </summary>
    public float boxes = 52;
    private float beside;

    /// <summary>
    /// The width that stays free to the left of the rooms, in world units: enough to see the dropship as far as its
    /// daily box.
    /// </summary>
    public float guest = 56;

    /// <summary>
    /// The width in which the dropship is seen with its tail. The player's ship makes less room for the boxes rather
    /// than cut the tail off.
    /// </summary>
    public float tail { get; set; } = 70;

    /// <summary>The height of the notices below the status bars, and how far the ship can give way to them.</summary>
    private float notices, above;

    /// <summary>Window pixels for a unit when all rooms just fit.</summary>
    private float near = 2;

    private ShipEntity? seen;

    /// <summary>The ship's middle and half its size.</summary>
    private Vector2 middle, reach;

    /// <summary>The view follows the place where all rooms fit, which notices or the inventory have moved.</summary>
    private bool isFitting;

    /// <summary>1 when all rooms just fit; the larger, the farther away.</summary>
    public float currentScale => isFitting && isTraveling ? 1 : near / pixels;
    public float zoomMax => near / Farthest;

    /// <summary>From here on the hull is closed.</summary>
    public float zoomExteriorDisplayThresholdMax => 1.2f;

    protected override float Between => near;
    protected override float Farthest => near > 1 ? 1 : 0.5f;
    protected override float Nearest => Math.Max(near * 2, 4);

    protected override bool MayMove => !HomeScene.mouseDragging && !HomeScene.mouseAttached
        && !TutorialManager.ScreenLock && MenuPanelController.IsCameraPlayerInputAllowed;

    /// <summary>The view of a ship at rest. Rooms keep clear of the display at the window's edges.</summary>
    public void LookAt(ShipEntity ship)
    {
        var cells = ship.gridMap.grid.Cast<Grid>().Where(static cell => cell.IsActive).ToList();
        if (cells.Count == 0) return;
        var (left, right) = (cells.Min(static c => c.column), cells.Max(static c => c.column) + 1);
        var (top, bottom) = (cells.Min(static c => c.row), cells.Max(static c => c.row) + 1);
        const float Cell = (float)Grid.GRID_WIDTH;
        reach = new Vector2(right - left, bottom - top) * Cell / 2;
        var corner = new Vector2(-ship.Object.Width / 2, ship.Object.Height / 2);
        var place = ship.Object.Position;
        middle = new Vector2(place.X, place.Y) + corner + new Vector2(left + right, -top - bottom) * Cell / 2;
        if (seesHull)
        {
            reach = ship.Object.Size / 2;
            middle = new Vector2(place.X, place.Y);
        }
        Fit();
        pixels = near;
        wanted = near;
        eye = RestingPlace;
        Apply();
        seen = ship;
        NameRooms(pixels > 1, isNew: true, ship);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (seen.OrNull() is { } ship) NameRooms(pixels > 1, isNew: false, ship);
    }

    /// <summary>Centres the ship, near or far: afterwards the hull is closed or open, as the scale requires.</summary>
    /// <param name="lift">How far it is above the middle, to leave room for what hangs below it.</param>
    public void EnvelopCanvasOverShip(float scaleMod, float time, float lift = 0)
    {
        var steps = RestScales.Where(step =>
            step >= Farthest && step <= Nearest && IsFar(near / step) == IsFar(scaleMod)).ToList();
        wanted = steps.Count == 0 ? near : steps.MinBy(step => Math.Abs(near / step - scaleMod));
        var fromEye = eye;
        var fromScale = near / pixels;
        var toScale = near / wanted;
        isFitting = false;
        Travel(time, delay: 0, Ease.Linear, part =>
        {
            pixels = part >= 1 ? wanted : near / (fromScale + (toScale - fromScale) * part);
            eye = Vector2.Lerp(fromEye, RestingPlace - new Vector2(0, lift * Unit / pixels), part);
        });

        bool IsFar(float scale) => scale >= zoomExteriorDisplayThresholdMax;
    }

    /// <summary>A ship at rest gives way to notices below the status bars, if there is room.</summary>
    public void GiveWay(float height) => GiveWay(height, isInventoryOpen);

    /// <summary>The ship also gives way to the open inventory, and shrinks to the next whole step for it.</summary>
    public void GiveWay(bool toInventory) => GiveWay(notices, toInventory);

    private void GiveWay(float height, bool toInventory)
    {
        if ((notices, isInventoryOpen) == (height, toInventory)) return;
        notices = height;
        isInventoryOpen = toInventory;
        var isMoving = isTraveling || pixels != wanted;
        var isAtRest = IsAtRest && eye == RestingPlace;
        var from = eye;
        var fromPixels = pixels;
        var isNear = FitAgain();
        // A view that is moving goes on to the new place by itself.
        if (isMoving) return;
        // A view that the player has moved stays, unless its scale is no longer a step.
        if (!isAtRest && (!isNear || near == fromPixels)) return;
        isFitting = true;
        // While the map keeps this view asleep, nothing moves: the change takes no time.
        Travel(Object.ActiveInScene ? 0.3f : 0, delay: 0, Ease.QuadInOut, part =>
        {
            pixels = part >= 1 ? near : float.Lerp(fromPixels, near, part);
            wanted = near;
            if (isAtRest) eye = Vector2.Lerp(from, RestingPlaceAt(near), part);
        });
    }

    /// <summary>Moves to an object; its depth stays.</summary>
    /// <param name="refocusOnShip">Unused: the view stays there.</param>
    /// <param name="final">Unused, too.</param>
    public void SetFocusTarget(SceneObject target, bool animate, float animTime, float delay, Ease easeType,
        bool refocusOnShip, bool final)
    {
        if (!target.IsAlive()) return;
        var from = eye;
        isFitting = false;
        Travel(animate ? animTime : 0, delay, easeType, part =>
        {
            if (target.IsAlive()) eye = Vector2.Lerp(from, MiddleOf(target), part);
        });
    }

    public void PanCameraToTarget(SceneObject target) =>
        SetFocusTarget(target, animate: true, animTime: 0.5f, delay: 0, Ease.QuadInOut, refocusOnShip: false,
            final: true);

    /// <summary>The window's middle stays over the ship.</summary>
    protected override Vector2 Inside(Vector2 wish) => Vector2.Clamp(wish, RestingPlace - reach, RestingPlace + reach);

    protected override void Resize()
    {
        var isMoving = pixels != wanted;
        if (!FitAgain() || isMoving) return;
        // The scale is set first, since the resting place depends on it.
        pixels = near;
        wanted = near;
        eye = RestingPlace;
    }

    /// <summary>
    /// Works out the resting place again. True for a view that has the resting scale or is on its way there, wherever
    /// the player has moved it: it takes the new scale.
    /// </summary>
    private bool FitAgain()
    {
        var isNear = wanted == near;
        Fit();
        if (isNear) wanted = near;
        return isNear;
    }

    /// <summary>
    /// Fits the ship between the counters on the left, the buttons on the right, the bars above and the tabs below; if
    /// there is room, even above the open inventory.
    /// </summary>
    private void Fit()
    {
        var free = Screen.Current.Size - new Vector2(margins.Horizontal, margins.Vertical) * Unit;
        // A view of the hull needn't be so large that rooms can be read.
        var maxScale = seesHull ? Math.Max(1, MathF.Round(Unit)) : float.MaxValue;
        near = reach == default ? 2 : Steps.LastOrDefault(step => step >= 1 && step <= maxScale && Fits(step), 1);
        // Whole steps are large in a small window, so half a step is tried, too.
        var more = near + Half;
        var less = near is 3 or 4 ? near - 1 + Half : Steps.LastOrDefault(step => step < near, 1);
        var clearsInventory = !isInventoryOpen || SpareAbove(more) >= inventory;
        if (near is 1 or 2 or 3 && more <= maxScale && IsClear(more) && clearsInventory) near = more;
        // A large ship is shown smaller before the boxes of events and season cover it.
        else if (near > 2 && SpareBeside(near) < boxes && IsClear(less)) near = less;
        // The ship moves by half of the room that it makes. If the dropship's tail would be cut off, it makes less
        // room, or moves back.
        var tailCutOff = Math.Max(0, tail - LeftOf(near)) * 2 * near / Unit;
        beside = Math.Max(WayFor(near) - tailCutOff, -Math.Max(0, SpareBeside(near)));
        var spare = Math.Max(0, SpareAbove(near));
        above = Math.Min(notices, spare);
        below = isInventoryOpen ? Math.Min(inventory, spare - above) : 0;

        bool IsClear(float step) =>
            Fits(step) && SpareBeside(step) >= boxes && LeftOf(step) >= tail && SpareAbove(step) >= MinAbove;
        bool Fits(float step) => reach.X * 2 * step <= free.X && reach.Y * 2 * step <= free.Y && LeftOf(step) >= guest;
        float SpareAbove(float step) => (free.Y - reach.Y * 2 * step) / Unit;
        float SpareBeside(float step) => (free.X - reach.X * 2 * step) / Unit;
        float WayFor(float step) => Math.Clamp(SpareBeside(step), 0, boxes);
        float LeftOf(float step) =>
            (Screen.Current.Width + (margins.Left - margins.Right - WayFor(step)) * Unit) / 2 / step - reach.X;
    }

    /// <summary>
    /// The height in the world that is this far above the window's lower edge while the ship is at rest.
    /// </summary>
    public float OverLowerEdge(float units) =>
        RestingPlaceAt(near).Y + (units * Unit - Screen.Current.Height / 2f) / near;

    /// <summary>Where the rooms end below, from the window's middle, in units of the display.</summary>
    public float LowestRoom => (middle.Y - reach.Y - eye.Y) * pixels / Unit;

    /// <summary>Where the rooms end at the right, from the window's middle, in units of the display.</summary>
    public float RightmostRoom => (middle.X + reach.X - eye.X) * pixels / Unit;

    /// <summary>
    /// Where the window begins at its left while the ship is at rest, and where the ship's rooms begin.
    /// </summary>
    public (float Window, float Rooms) LeftEdges =>
        (RestingPlaceAt(near).X - Screen.Current.Width / 2f / near, middle.X - reach.X);

    private bool IsAtRest => wanted == near && pixels == wanted;

    private static float Unit => Canvas.ScaleFor(Screen.Current.Size);

    /// <summary>Where the view is when the ship is in the middle of the free space.</summary>
    private Vector2 RestingPlace => RestingPlaceAt(pixels);

    private Vector2 RestingPlaceAt(float scale) =>
        middle - new Vector2(margins.Left - margins.Right - beside, margins.Bottom + below - margins.Top - above) * Unit
            / 2 / scale;
}
