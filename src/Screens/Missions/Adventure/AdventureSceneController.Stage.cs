/*
 * Places figures on the field and animates walks, hits and new waves. MoveCharacterToSlot turns a
 * spot into a point through PlaceOf, moves the figure there and ends in Arrive, which runs the
 * caller's step or sorts the drawing order. The dictionary walks holds the running movement of
 * each figure: a new one stops the old, and ShowWave leaves walking figures alone. Positions are
 * local to viewPort, with the player's side at negative X.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The places of all figures, and how they walk. The foremost line
/// is in the middle of its side, so that a boss is there, too.
/// </summary>
public sealed partial class AdventureSceneController
{
    private const float DefenseX = 56, DefenseY = 94, Reach = 88, Outside = 560, Recoil = 6, HitHeight = 110;
    private const double JumpSeconds = 0.25, HitSeconds = 0.6, QuakeSeconds = 0.35;

    private static readonly Vector2 Quake = new(3, 2);

    /// <summary>
    /// Written for the enemy side and indexed by line; PlaceOf mirrors them for the player.
    /// </summary>
    private static readonly Vector2[] Lines = [new(172, 98), new(90, 120), new(254, 120)];
    private static readonly Color HitColor = Color.Of(255, 157, 140);

    private readonly Dictionary<CharacterAdventureEntity, Tween> walks = [];

    public SceneObject Field => viewPort;
    Action<SceneObject, PointerKind, PointerEvent>? IAdventureStage.CrewInputEvent => CrewInputEvent;

    public void After(double seconds, Action then) => Motion.After(this, seconds, then);

    public void MoveCharacterToSlot(CharacterAdventureEntity figure, AdventureSpot spot, double seconds,
        Action? arrived)
    {
        var thing = figure.Object;
        // A figure whose parent is not the field is taken to come from the shelf, and then
        // JumpSeconds replaces the time that was asked for, even a time of 0.
        var comesFromShelf = thing.Parent != viewPort;
        if (comesFromShelf)
        {
            // Measured before the parent changes, so that the jump begins where the figure was
            // seen on the shelf.
            var from = viewPort.ToLocalPoint(new Vector2(thing.Position.X, thing.Position.Y));
            thing.SetParent(viewPort, keepPlace: false);
            thing.LocalPosition = new(from, 0);
        }
        // Two movements at once would pull the figure to different places.
        if (walks.Remove(figure, out var earlier)) earlier.Stop();
        var place = new Vector3(PlaceOf(spot), 0);
        // Drawn over the others while it moves, until Arrange sorts the field again.
        thing.SetLast();
        var time = comesFromShelf ? JumpSeconds : seconds;
        if (time > 0)
        {
            // Nobody walks during the jump from the shelf: a figure that is sent back there before it lands would go on
            // walking.
            if (!comesFromShelf) figure.Status = CharacterStatus.Move;
            walks[figure] = thing.MoveLocalTo(place, time).Then(() => Arrive(figure, arrived));
        }
        else
        {
            thing.LocalPosition = place;
            Arrive(figure, arrived);
        }
    }

    public void FeedbackHit(CharacterAdventureEntity figure, string text)
    {
        var shown = Templates.Current.Get("Cells/AdventureHit").Make<BigTitle>(viewPort);
        shown.Show(text, Color.White, HitColor);
        // The text starts 110 above the figure's origin and rises by 20 while it fades, then
        // destroys itself.
        shown.Object.LocalPosition = figure.Object.LocalPosition + new Vector3(0, HitHeight, 0);
        shown.Object.MoveLocalTo(shown.Object.LocalPosition + new Vector3(0, 20, 0), HitSeconds);
        shown.Get<OpacityGroup>()!.FadeTo(0, HitSeconds).Then(shown.Object.Destroy);
        // The figure is pushed 6 away from the middle and slides back within 0.3 seconds. Only its
        // drawing is offset, so a walk that is running keeps its place. Dividing by the scale
        // keeps the push equal on screen: at a scale of 0.5 the offset is 12.
        Motion.Count(figure, figure.IsOnPlayerSide ? -Recoil : Recoil, 0, HitSeconds / 2,
            way => figure.Object.DrawOffset.Place = new(way / figure.Object.LocalScale.X, 0));
    }

    public void Shake()
    {
        viewPort.Shake(Quake, QuakeSeconds);
        background.Object.Shake(Quake, QuakeSeconds);
    }

    public void ShowWave(int wavesLeft)
    {
        controlPanel.waveText.Text = "Waves Left".Translate().WithValue(wavesLeft);
        var crew = Battle.LivingPlayerCharacters();
        crew.ForEach(static figure => figure.Status = CharacterStatus.Move);
        background.GoOn(AdventureBattle.battleSpeed, () =>
        {
            // The list was taken when the wave began, so figures may have died since. Those that
            // are walking are left out, as Arrive will let them stand.
            foreach (var figure in crew)
                if (figure.IsAlive() && !walks.ContainsKey(figure)) figure.Status = CharacterStatus.Stand;
        });
    }

    public void FightBegins()
    {
        inputLock = false;
        controlPanel.escapeButton.Interactable = true;
        Arrange();
    }

    private void Arrive(CharacterAdventureEntity figure, Action? arrived)
    {
        // Removed before the callback runs, since that may start the next walk, whose entry would
        // otherwise be lost.
        walks.Remove(figure);
        figure.Status = CharacterStatus.Stand;
        if (arrived != null) arrived();
        else Arrange();
    }

    /// <summary>Draws the figures from the back to the front.</summary>
    private void Arrange()
    {
        // Works on a copy, because SetLast changes the children while the loop runs. A high Y is
        // far back: the lines at 120 are drawn first, then the one at 98, and the defender at 94
        // in front.
        foreach (var figure in viewPort.Children.ToArray()
                .Where(static thing => thing.Get<CharacterAdventureEntity>() != null)
                .OrderByDescending(static thing => thing.LocalPosition.Y).ToList())
            figure.SetLast();
    }

    private static Vector2 PlaceOf(AdventureSpot spot)
    {
        // The defender's line has a place of its own and must not be used as an index into Lines.
        var line = spot.Line == AdventureSpot.DefenderLine ? new Vector2(DefenseX, DefenseY) : Lines[spot.Line];
        var place = spot.Kind switch
        {
            AdventureSpotKind.Spawn => line with { X = line.X + Outside },
            AdventureSpotKind.Attack => line with { X = line.X - Reach },
            AdventureSpotKind.Defense => new(DefenseX, DefenseY),
            _ => line,
        };
        return spot.IsOnPlayerSide ? place with { X = -place.X } : place;
    }
}
