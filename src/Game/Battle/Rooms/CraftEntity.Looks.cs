using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Craft of a squadron: their places in it, and their look.</summary>
public partial class CraftEntity
{
    private const string Warp = "WarpAnimation";
    private const int LinkDash = 3, BehindCrafts = 7;

    private static readonly Color LinkColor = Color.Of(41, 199, 232).WithAlpha(0.6f);

    /// <summary>The lines from squadrons that help this one, by the ids of the helpers.</summary>
    [NotState] private readonly Dictionary<int, BuffLinkLine> _activeBufferLinks = [];

    /// <summary>Craft that were made once. They stay for the next launch.</summary>
    [NotState] private readonly List<CraftPartEntity> hangar = [];

    [NotState] private bool isMirrored;

    public void PlayBufferAnimation()
    {
        if (Frames.frameSkipping) return;
        foreach (var part in craftParts) part.Play("KingCraftBuff", "-BufferAnim");
    }

    /// <summary>Draws a line from a squadron that helps this one, for as long as the help lasts.</summary>
    public void RegisterOrRefreshBufferLink(CraftEntity sourceCraft)
    {
        if (!InUse || !sourceCraft.InUse || _activeBufferLinks.GetValueOrDefault(sourceCraft.Id).IsAlive()) return;
        var line = new SceneObject($"BufferLink-{sourceCraft.Object.Name}-to-{Object.Name}",
            BattleController.Instance!.field.frontLayer).Add<Polyline>();
        line.Thickness = 1;
        line.Dash = LinkDash;
        line.SortingLayer = SortingLayer.Outside;
        line.SortingOrder = BehindCrafts;
        line.CatchesPointer = false;
        var link = line.Object.Add<BuffLinkLine>();
        link.line = line;
        link.Initialize(sourceCraft.Object, Object, LinkColor);
        _activeBufferLinks[sourceCraft.Id] = link;
    }

    public void ClearBufferLinks()
    {
        if (_activeBufferLinks.Count == 0) return;
        foreach (var link in _activeBufferLinks.Values) link.OrNull()?.Object.Destroy();
        _activeBufferLinks.Clear();
    }

    private void InitializeParts()
    {
        var count = Math.Max(1, Design.EntityCount);
        MakeParts(count);
        for (var i = 0; i < count; i++)
        {
            hangar[i].Initialize(this, i);
            craftParts.Add(hangar[i]);
        }
        ArrangeParts();
        if (Frames.isUnseen) return;
        var color = ShipBattleEntity!.IsSeenAsOwn ? Configuration.darkGreen : Configuration.darkRed;
        foreach (var part in craftParts)
        {
            part.UpdateScale(isMirrored);
            part.UpdateFacingAngle(FacingAngle);
            part.SetBarColor(color);
            part.UpdateUI();
        }
    }

    internal void MakeParts(int count)
    {
        while (hangar.Count < count) hangar.Add(Templates.Current.Get("Pools/CraftPart").Make<CraftPartEntity>(Object));
    }

    /// <summary>Places the craft. If there are several, they fly on a circle around the squadron's place.</summary>
    private void ArrangeParts()
    {
        float angle = 0, radius = 0;
        if (Design.EntityCount > 1 && craftSpriteDesign is { } sprite)
            radius = MathF.Sqrt((float)(sprite.Height * sprite.Height + sprite.Width * sprite.Width)) * 0.5f;
        foreach (var part in craftParts)
        {
            if (craftParts.Count > 1) part.MoveTo(angle, radius);
            else if (Design.EntityCount <= 1) part.MoveTo(angle: 0, distance: 0);
            angle += 360f / craftParts.Count;
        }
    }

    private void ShowFacing(float angle)
    {
        if (Frames.isUnseen) return;
        foreach (var part in craftParts) part.UpdateFacingAngle(angle);
    }

    private void ShowMirrored(bool mirrored)
    {
        if (Frames.isUnseen || isMirrored == mirrored) return;
        isMirrored = mirrored;
        foreach (var part in craftParts) part.UpdateScale(mirrored);
    }

    /// <summary>Draws a squadron on its orbit with its belly towards the ship.</summary>
    private void ApplyOrbitEntryScale()
    {
        if (Frames.isUnseen) return;
        var middle = OrbitParent?.Position ?? Orbit.InnerCenterPosition;
        var isAttackers = (SourceRoomEntity?.ShipBattleEntity ?? ShipBattleEntity) is { IsAttacker: true };
        var isAbove = Position.y > middle.y;
        // Odd squadrons fly the other way round.
        var isMirroredAbove = IsOdd ? !isAttackers : isAttackers;
        ShowMirrored(isAbove ? isMirroredAbove : !isMirroredAbove);
    }

    private void PlayTeleportAnimation(Vector2Double place)
    {
        if (!Frames.frameSkipping)
            AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(Warp),
                "AnimationObjectNew", new Vector3((float)place.x, (float)place.y, 0),
                BattleController.Instance!.field.frontLayer);
    }
}
