/*
 * Runs the screen in two steps around a battle's loading. UpdateUI fills in the plates and ships,
 * ToggleVisibility(true) slides them in, and ToggleVisibility(false) parts the halves and destroys
 * the ship pictures' ships. Each step reports through its end action, and the screen stays up
 * after the first until the second is asked for. Movement goes through draw offsets, which Enter
 * resets because Part leaves them displaced.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Both opponents, while the battle loads behind them. Nothing to press: the screen parts by itself.</summary>
public sealed class VSTransitionScreen : Component, IVSTransitionScreen
{
    private const float EnterTime = 0.35f, HoldTime = 1.2f, Away = 700, Landing = 2, Tremble = 3;

    public OpacityGroup all = null!;
    public SceneObject leftHalf = null!;
    public SceneObject rightHalf = null!;
    public ShipPicture leftShip = null!;
    public ShipPicture rightShip = null!;
    public VSPlate leftPlate = null!;
    public VSPlate rightPlate = null!;
    public BigTitle versus = null!;

    /// <summary>
    /// Part ends with an opacity of 0 and an inactive object, and either is enough to count as
    /// hidden.
    /// </summary>
    public bool IsVisible => Object.ActiveInScene && all.Alpha > 0;

    public void UpdateUI(QVBattle? battleModel)
    {
        // Both ships are required, or the screen stays as it was; the users may be missing, which
        // the plates allow for.
        if (battleModel is not { AttackingQVShip: { } own, DefendingQVShip: { } enemy } battle) return;
        Object.Active = true;
        leftPlate.Show(battle.AttackingQvUser, own);
        rightPlate.Show(battle.DefendingQvUser, enemy);
        Show(leftShip, own);
        Show(rightShip, enemy);
    }

    public void ToggleVisibility(bool isShown, Action? endAction)
    {
        // The battle that was to begin after this screen must not begin any more: the game may have restarted behind
        // it.
        Tweens.Current.StopFor(this);
        // A screen that is already hidden has nothing to part, so the end action runs at once and
        // the caller isn't left waiting.
        if (isShown) Enter(endAction);
        else if (IsVisible) Part(endAction);
        else endAction?.Invoke();
    }

    private static void Show(ShipPicture place, QVShip record)
    {
        place.Show(record);
        if (place.Ship.IsAlive())
            RoomManager.Instance.CreateCanvasRooms(place.Ship, del: null, buttonDel: null, createExteriorOnly: true,
                persistSprites: false);
    }

    private void Enter(Action? endAction)
    {
        Object.Active = true;
        all.Alpha = 1;
        // The previous transition has left the halves apart.
        Slide(leftHalf, from: 0, to: 0, EnterTime);
        Slide(rightHalf, from: 0, to: 0, EnterTime);
        Slide(leftShip.Object, from: -Away, to: 0, EnterTime, Ease.BackOut);
        // Its parent is mirrored, so a slide from the left comes in from the right.
        Slide(rightShip.Object, from: -Away, to: 0, EnterTime, Ease.BackOut);
        // The plates wait until the ships have arrived, and come to rest themselves after 0.7
        // seconds.
        Slide(leftPlate.Object, from: -Away, to: 0, EnterTime, Ease.QuadOut, delay: EnterTime);
        Slide(rightPlate.Object, from: Away, to: 0, EnterTime, Ease.QuadOut, delay: EnterTime);
        var word = versus.Object;
        var opacity = word.Get<OpacityGroup>()!;
        versus.Show("VS", Color.White, Color.Of(195, 214, 234));
        opacity.Alpha = 0;
        // The word appears at 0.35 seconds, as the ships arrive, shrinks from double size in half
        // that time, and shakes the screen when it lands.
        Motion.After(this, EnterTime, () =>
        {
            opacity.Alpha = 1;
            SoundManager.Instance.PlaySound("largeExplosion.ogg");
            Motion.Count(word, start: Landing, end: 1, EnterTime / 2, size => word.DrawOffset.Scale = new(size))
                .With(Ease.QuadIn).Then(() => Object.Shake(new Vector2(Tremble), EnterTime));
        });
        // 2 * 0.35 + 1.2 = 1.9 seconds after the start, which leaves the finished picture standing
        // for 1.2 seconds.
        Motion.After(this, 2 * EnterTime + HoldTime, () => endAction?.Invoke());
    }

    /// <summary>Lets the halves part, so that the battle is seen.</summary>
    private void Part(Action? endAction)
    {
        Slide(leftHalf, from: 0, to: -Away, EnterTime, Ease.QuadIn);
        Slide(rightHalf, from: 0, to: Away, EnterTime, Ease.QuadIn);
        versus.Object.Get<OpacityGroup>()!.FadeTo(0, EnterTime / 2);
        Motion.After(this, EnterTime, () =>
        {
            all.Alpha = 0;
            // A picture may hold no ship, so each is checked before it is destroyed.
            foreach (var place in (ShipPicture[])[leftShip, rightShip]) place.Ship.OrNull()?.Object.Destroy();
            Object.Active = false;
            endAction?.Invoke();
        });
    }

    private static void Slide(SceneObject thing, float from, float to, float time, Ease ease = Ease.Linear,
        float delay = 0)
    {
        // Set at once and not only by the count, so that a delayed thing already waits at its
        // starting place.
        thing.DrawOffset.Place = new(from, 0);
        Motion.Count(thing, from, to, time, x => thing.DrawOffset.Place = new(x, 0), delay).With(ease);
    }
}
