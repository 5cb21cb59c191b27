using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How a figure looks when it is beaten and beamed home.</summary>
public partial class CharacterEntity
{
    private static bool ShowsEffects => BattleController.CurrentBattleFrameController?.frameSkipping != true;

    /// <summary>Whether the figure dies with an explosion. Some kinds of crew don't.</summary>
    private bool Explodes =>
        ShowsEffects && Character.CharacterDesign?.Metadata is not { CharacterDeathType: CharacterDeathType.None };

    public virtual void CharacterDie()
    {
        delegateRoomEntity.OrNull()?.CharacterDeath(this);
        SetControlState(false);
        DeactivateSuperPower();
        PlayDeathAnimation();
        Hide(accessory);
        shipEntity.OrNull()?.CharacterDie(this);
        IsAlive = false;
        Hide(barContainer);
        Hide(allianceIcon);
        Path.Clear();
    }

    public void PlayDeathAnimation()
    {
        HideWeapon();
        DestroyAllAnimations();
        StopAllPartAnimations();
        TintToWhite(start: false);
        ApplyGroupColor();
        // Crew that isn't available yet is an egg, which shows a single burst.
        if (Character.IsAvailable)
        {
            Explode(body, "BodyExplodeAnimation");
            Explode(head, "HeadExplodeAnimation");
        }
        else Explode(legs, "LegExplodeAnimation");
        legs.active = false;
        if (Character.CharacterDesign?.Metadata is { } metadata)
        {
            legs.OverwritePartSprite(metadata.DeathSprite);
            if (metadata.HideOnDeath && Get<OpacityGroup>() is { } group) group.Alpha = 0;
        }
        // Figures in panels are on canvases, where nowhere is far away.
        if (Explodes) SoundManager.Instance.PlaySound("CharacterExplosion.ogg", Object.Position, isGlobal: IsUI);
    }

    /// <summary>Sets whether the figure reacts to the pointer.</summary>
    public virtual void SetControlState(bool state)
    {
        if (container.Get<BoxCollider>() is { } collider) collider.Enabled = state;
        if (Get<OpacityGroup>() is { } group) group.Interactable = state;
    }

    protected virtual IEnumerator<Wait> DestroyTimer(float time)
    {
        yield return Wait.Seconds(time);
        Object.GetOrAdd<OpacityGroup>().FadeTo(0, 0.5);
        yield return Wait.Seconds(1);
        Object.Destroy();
    }

    private void Explode(CharacterPartObject part, string name)
    {
        part.active = false;
        part.SetState(false);
        if (!Explodes) return;
        var burst = AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("CrewDeath"),
            "AnimationObjectNew", part.Object.Position, Object);
        burst.Name = name;
        // The burst is larger than the figure. On a ship a third of it would be under the floor.
        if (!IsUI) burst.LocalPosition += new Vector3(0, (float)Grid.GRID_WIDTH / 2, 0);
    }
}
