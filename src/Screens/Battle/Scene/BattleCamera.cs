using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Looks at two ships: near onto their rooms, from afar at their hulls.</summary>
public sealed class BattleCamera : SpaceCamera, IBattleCamera
{
    private const float TravelTime = 0.5f, Throw = 7, ShakeTime = 0.4f, EndRise = 62, RoomsShare = 0.92f, LowHealth = 0.125f;
    private const int AbilityLevel = 10;

    [LivesWithOwner] private BattleField? field;
    [LivesWithOwner] private ShipBattleEntity? inView;

    /// <summary>A wreck falls, and the view with it.</summary>
    [LivesWithOwner] private ShipBattleEntity? followed;

    /// <summary>Half the width and height of both ships with the space between.</summary>
    private Vector2 reach;

    /// <summary>Pixels of a unit on the canvas: sprites are as large as texts ask.</summary>
    private static float Near => MathF.Max(1, MathF.Round(Canvas.ScaleFor(Screen.Current.Size)));
    private static float Far => MathF.Max(1, MathF.Floor(Near / 2));

    protected override float Farthest => reach.X * 2 * Far > Screen.Current.Width ? 0.5f : Far;
    protected override float Nearest => Near * 2;
    protected override bool MayMove => Hud.allowInput && !Hud.isDragging && !TutorialManager.ScreenLock && MenuPanelController.IsCameraPlayerInputAllowed;

    /// <summary>Small ships fit into the window side by side, with all their rooms; fins and engines may reach beyond it.</summary>
    private bool FitsNear => reach.X * 2 * Near * RoomsShare <= Screen.Current.Width;

    private static BattleSceneUIManager Hud => BattleSceneController.Instance!.hud;

    public void Begin(BattleField battle)
    {
        field = battle;
        var (own, enemy) = (battle.attackingShipEntity, battle.defendingShipEntity);
        followed = null;
        reach = new Vector2((float)(enemy.Position.x + enemy.Width / 2 - own.Position.x + own.Width / 2), (float)Math.Max(own.Height, enemy.Height)) / 2;
        Rest();
        Apply();
    }

    /// <summary>Goes to a ship unless both are seen anyway. The display marks whose it is.</summary>
    public void Focus(ShipBattleEntity ship)
    {
        inView = ship;
        Hud.ShowInView(ship);
        if (!FitsNear || pixels > Near) GoTo(PlaceOf(ship), Near);
        var isOwn = ship == field!.attackingShipEntity;
        TutorialManager.StepComplete(isOwn ? TutorialStep.ShowSelfShip : TutorialStep.ShowEnemyShip);
        if (isOwn && Hud.orders.AreTaken) TellOfCrew(ship);
    }

    /// <summary>Ships that are too large to be seen together with their rooms: who gives orders begins at the own one.</summary>
    public void ComeNear()
    {
        if (!FitsNear && Hud.orders.AreTaken) Focus(field!.attackingShipEntity);
    }

    private static void TellOfCrew(ShipBattleEntity ship)
    {
        TutorialManager.ShowTip(TutorialTip.CrewOrder);
        if (ship.Crew.Exists(static member => member.Character is { Level: >= AbilityLevel, CharacterDesign.SpecialAbilityType: not SpecialAbilityType.None })) TutorialManager.ShowTip(TutorialTip.SpecialAbility);
    }

    /// <summary>Rooms are to be seen, for who aims.</summary>
    public void OpenUpon(ShipBattleEntity ship)
    {
        if (FitsNear && pixels < Near) GoTo(Vector2.Zero, Near);
        else if (!FitsNear && (inView != ship || pixels < Near)) Focus(ship);
    }

    /// <summary>The beaten ship burns above the result.</summary>
    public void LookUpTo(ShipBattleEntity ship)
    {
        followed = ship;
        GoTo(PlaceOf(ship) - new Vector2(0, EndRise), ship.Width * Near > Screen.Current.Width ? Far : Near);
    }

    public void PanCameraToTarget(SceneObject target) => GoTo(MiddleOf(target), pixels);

    public void Shake(SceneObject thing, int percent) => thing.Shake(new Vector2(Throw * percent / 100), ShakeTime);

    /// <summary>Some ship is nearly lost: only the own one is a warning.</summary>
    public void StartLowHealthIndicator() => Hud.lowHealth.Object.Active = field is { attackingShipEntity: var own } && own.Hp <= own.MaxHp * LowHealth;
    public void StopLowHealthIndicator() => Hud.lowHealth.Object.Active = false;

    protected override void OnFrame()
    {
        if (field == null) return;
        base.OnFrame();
        if (followed != null && !isTravelling)
        {
            eye = PlaceOf(followed) + followed.Object.DrawOffset.Place - new Vector2(0, EndRise);
            Apply();
        }
        var isFar = pixels < (Near + Far) / 2;
        field.attackingShipEntity.CloseHull(isFar);
        field.defendingShipEntity.CloseHull(isFar);
        BattleSceneController.Instance!.space.Farness = Near > Farthest ? (Near - pixels) / (Near - Farthest) : 0;
    }

    protected override void Resize() => Rest();
    protected override Vector2 Inside(Vector2 wish) => Vector2.Clamp(wish, -reach, reach);

    private void Rest()
    {
        pixels = wanted = FitsNear ? Near : Farthest;
        eye = default;
    }

    private void GoTo(Vector2 place, float scale)
    {
        var (fromEye, fromPixels) = (eye, pixels);
        wanted = scale;
        Travel(TravelTime, 0, Ease.QuadInOut, part =>
        {
            pixels = part >= 1 ? scale : fromPixels + (scale - fromPixels) * part;
            eye = Vector2.Lerp(fromEye, followed == null ? place : place + followed.Object.DrawOffset.Place, part);
        });
    }

    private static Vector2 PlaceOf(ShipBattleEntity ship) => new((float)ship.Position.x, (float)ship.Position.y);
}
