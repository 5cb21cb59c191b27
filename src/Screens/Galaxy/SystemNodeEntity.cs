using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A star of the map, its cloud, its name, and what hangs around it. The better it is known, the brighter it is.
/// </summary>
public sealed class SystemNodeEntity : Component
{
    private const float Radius = 25, CloudScale = 2, DarkCloud = 0.5f, CloudAlpha = 0.85f;
    private static readonly Color ForMembers = new(1, 0, 1), Once = Color.Of(255, 235, 4), Again = new(0, 1, 1);
    private static readonly Color OwnFleet = Color.Of(0, 255, 132), OtherFleet = Color.Of(255, 106, 0);

    public Image picture = null!;
    public Image horizonGlow = null!;
    public Image missionLight = null!;
    public Image ownerIcon = null!;
    public Label systemNameText = null!;

    private readonly List<GalaxySystemIndicator> registeredAttachedObjects = [];
    private float enlarged = 1, glow = 1;

    [NotCopied] public StarSystemDesign Design { get; private set; } = new();
    public int Id => Design.StarSystemId;
    public bool HasExplored { get; private set; }

    /// <summary>A visible link ends here, or something is waiting here: the star can be tapped.</summary>
    [NotCopied] public bool Explorable { get; set; }
    public bool HasMarker => registeredAttachedObjects.Count > 0;

    /// <summary>The star's place on the map.</summary>
    public Vector2 Place => new(Object.LocalPosition.X, Object.LocalPosition.Y);

    /// <summary>The star's large picture; lists show a small one.</summary>
    public SpriteDesign? LargePicture => PictureOf(Design);
    public SpriteDesign? Cloud => PictureOf(Design, ".light");

    public void Initialise(StarSystemDesign design, Action<SystemNodeEntity> selected)
    {
        Design = design;
        picture.SetImageSprite(LargePicture ?? design.IconSprite);
        horizonGlow.SetImageSprite(Cloud);
        systemNameText.Text = design.StarSystemTitle;
        GalaxySystemIndicator.OnTap(Object, this, picture, () => selected(this));
    }

    /// <param name="progress">0 to 100.</param>
    public void UpdateDisplayFromExplorationProgress(double progress)
    {
        HasExplored = progress >= 100;
        var part = Math.Clamp((float)progress / 100, 0, 1);
        var light = 0.5f + 0.5f * part;
        picture.Color = new Color(light, light, light);
        glow = DarkCloud + (1 - DarkCloud) * part;
        Scale(horizonGlow.Object, glow * CloudScale / enlarged);
        horizonGlow.Alpha = Explorable || progress > 0 ? CloudAlpha * light : 0;
        systemNameText.Object.Active = HasExplored;
        Object.Get<BoxCollider>()!.Enabled = Explorable;
        UpdateOwnership();
    }

    /// <summary>
    /// Enlarges the star with everything that hangs around it. Its cloud belongs to the sky and keeps its size.
    /// </summary>
    public void Enlarge(float star, float name)
    {
        enlarged = star;
        Scale(Object, star);
        Scale(horizonGlow.Object, glow * CloudScale / star);
        Scale(systemNameText.Object, name / star);
        UpdateAttachedObjectPositions();
    }

    /// <param name="mission">One that is waiting here.</param>
    public void SetStarColour(MissionDesign? mission)
    {
        missionLight.Object.Active = mission != null && Explorable;
        if (mission == null) return;
        // Any condition about a membership counts here, not only one that asks for it.
        var isForMembers = mission.Condition.Contains("isVip", StringComparison.Ordinal);
        missionLight.Color = isForMembers ? ForMembers : mission.IsSinglePlay ? Once : Again;
    }

    public void UpdateOwnership()
    {
        var fleet = CurrentPlayer.Instance.AllianceId;
        var owner = GalaxyManager.Instance.GetStarSystemDetailByStarSystemId(Id)
                is { OwnerType: StarSystemOwnerType.Alliance, OwnerId: not (null or 0) and var id }
            ? id
            : 0;
        ownerIcon.Object.Active = fleet != 0 && owner != 0 && (owner == fleet || HasExplored);
        ownerIcon.Color = owner == fleet ? OwnFleet : OtherFleet;
    }

    public void AttachObject(GalaxySystemIndicator thing)
    {
        if (!registeredAttachedObjects.Contains(thing))
        {
            registeredAttachedObjects.Add(thing);
            registeredAttachedObjects.Sort(static (a, b) => a.displayPriority.CompareTo(b.displayPriority));
            UpdateAttachedObjectPositions();
        }
        thing.isAttachedToNode = true;
    }

    public void UnattachObject(GalaxySystemIndicator thing)
    {
        if (registeredAttachedObjects.Remove(thing)) UpdateAttachedObjectPositions();
        thing.isAttachedToNode = false;
    }

    /// <summary>The first stands above the star, the others in turn on both sides of it.</summary>
    public void UpdateAttachedObjectPositions()
    {
        registeredAttachedObjects.RemoveAll(static thing => !thing.IsAlive());
        var (step, angle) = (270f / Math.Max(1, registeredAttachedObjects.Count), 90f);
        for (var k = 1; k <= registeredAttachedObjects.Count; k++)
        {
            var thing = registeredAttachedObjects[k - 1];
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            thing.Place = Place + new Vector2(cos, sin) * Radius * enlarged;
            Scale(thing.Object, enlarged);
            (thing as GalaxyMarkerEntity)?.RotateArrowTowardsTarget(Place);
            angle += k % 2 == 1 ? k * step : -k * step;
        }
    }

    private static void Scale(SceneObject thing, float size) => thing.LocalScale = new Vector3(size, size, 1);

    /// <summary>The star's large picture, or another kind of it. Its own icon is the small one.</summary>
    internal static SpriteDesign? PictureOf(StarSystemDesign? star, string kind = "") =>
        star?.IconSprite is { } icon
            ? SpriteDesign.ByKey(icon.SpriteKey.Replace(".small", kind, StringComparison.Ordinal))
            : null;
}
