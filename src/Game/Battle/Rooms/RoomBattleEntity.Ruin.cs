/*
 * Setting IsAlive leads to DestroyRoom, which records the change, swaps the room's picture through
 * ShowRuin or RefreshImage, and then lets the crew's abilities react. Flames are separate:
 * PassiveStatusCheck starts and ends them by the burning counter, and fireAnimationObjects holds
 * those on show. Random.Shared has no shared seed, so its numbers may decide where flames and
 * sparks appear but must not reach the battle's state.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Mostly the look of a room that burns, breaks or recovers. What fire does to it is in <c>Hits.cs</c>.
/// </summary>
public partial class RoomBattleEntity
{
    private const double FadeSeconds = 0.5, SparkInterval = 0.5;

    private readonly List<SceneObject> fireAnimationObjects = [];

    /// <summary>Shows the room destroyed or intact. Its destruction can set off abilities of the crew inside.</summary>
    public void DestroyRoom(bool destroy)
    {
        // A repeated call ends here, so the crew's abilities run once per destruction. RepairRoom
        // relies on this: it calls Respawned and then sets IsAlive, which comes here again.
        if (Room is not { } record || record.destroyed == destroy) return;
        record.destroyed = destroy;
        // An unseen battle skips the pictures but still runs the abilities below, as they belong
        // to the fight.
        if (!Frames.isUnseen)
        {
            if (destroy) ShowRuin(record);
            else RefreshImage(customColorEnabled: true);
        }
        if (!destroy) return;
        foreach (var member in CrewInRoom())
        {
            if (member.IsAlive) member.RunRoomDestructionTriggerActivation();
        }
    }

    public virtual void Respawned() => DestroyRoom(destroy: false);

    public override void EndInteriorActivateAnimation()
    {
        if (IsAlive) base.EndInteriorActivateAnimation();
    }

    public override void EndExteriorActivateAnimation()
    {
        if (IsAlive) base.EndExteriorActivateAnimation();
    }

    public void FireAnimation()
    {
        // Called again and again while the room burns, so flames already on show are kept.
        if (Frames.isUnseen || Configuration.BattleVerificationMode || fireAnimationObjects.Count > 0) return;
        var half = (float)Grid.GRID_WIDTH / 2;
        var x = 0f;
        do
        {
            var place = half + x;
            // Each step is a half to a whole of half a cell, so flames overlap unevenly. If Width
            // is two cells, centres run from 0.5 to at most 1.5 cells.
            x += half * (0.5f + Random.Shared.NextSingle() / 2);
            // A fire beyond the wall would burn in the next room.
            if (place + half > Width && fireAnimationObjects.Count > 0) break;
            var fire = Make(Random.Shared.Next(2) == 0 ? "Fire1" : "Fire2", Object, loop: true);
            fire.SetAnchors(Vector2.Zero, Vector2.Zero);
            fire.AnchoredPosition = new(place, fire.Height / 2);
            fireAnimationObjects.Add(fire);
        }
        while (x < Width);
    }

    private void EndFireAnimation()
    {
        if (fireAnimationObjects.Count == 0) return;
        foreach (var fire in fireAnimationObjects)
        {
            if (fire.OrNull()?.Get<Graphic>() is { } flames) flames.FadeTo(0, FadeSeconds).Then(fire.Destroy);
        }
        // Emptied before the fade ends, so a new fire can start meanwhile.
        fireAnimationObjects.Clear();
    }

    private void ShowRuin(QVRoom record)
    {
        Player.OrNull()?.Stop();
        if (!record.constructing)
        {
            Light(1);
            Wreck(Object, interiorDestroyedAnim, interiorDestroyedSprite);
            // A broken lift still works and can't be repaired, so it has no sparks.
            if (record.RoomType != RoomType.Lift) Run(Sparks(record));
        }
        if (exterior.IsAlive()) Wreck(exterior, exteriorDestroyedAnim, exteriorDestroyedSprite);
    }

    private static void Wreck(SceneObject part, QVAnimation? animation, SpriteDesign? sprite)
    {
        if (animation is { AnimationSprites.Count: > 0 })
            AnimationManager.AddAnimationToObject(part, animation).Loops = true;
        else if (part.Get<Image>() is { } image)
        {
            // A running animation would draw over the still picture.
            part.Get<FrameAnimation>()?.Stop();
            if (sprite != null) image.Sprite = sprite.EngineSprite;
        }
    }

    private IEnumerator<Wait> Sparks(QVRoom record)
    {
        while (record.destroyed)
        {
            foreach (var cell in occupiedGrids)
            {
                // Each cell has a chance of one in the number of cells: four cells at 1/4 give one
                // spark per round on average, whatever the room's size.
                if (Frames.frameSkipping || Random.Shared.Next(occupiedGrids.Count) != 0) continue;
                var spark = Make(Random.Shared.Next(2) == 0 ? "FireSpot01" : "FireSpot02", Object);
                spark.Name = Object.Name + "DestroySpark";
                spark.LocalPosition =
                    new Vector3(cell.localPos - new Vector2((float)LocalPosition.x, (float)LocalPosition.y), 0)
                    + new Vector3(Somewhere(), -Somewhere(), 0);
            }
            yield return Wait.Seconds(SparkInterval);
        }

        // An offset of up to a quarter of a cell either way, which keeps the spark near its cell's
        // position.
        static float Somewhere() => (float)Grid.GRID_WIDTH * (Random.Shared.NextSingle() - 0.5f) / 2;
    }
}
