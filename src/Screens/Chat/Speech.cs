using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Words in a bubble, beside the speaker's face.</summary>
public sealed class Speech : Component
{
    private const double GrowTime = 0.12;
    private const float ReplayPadding = 24;

    public Face face = null!;
    public Label who = null!;
    public Image? badge;
    public Label? fleet;
    public Label time = null!;
    public Label said = null!;
    public SceneObject replay = null!;

    private SceneObject Bubble => said.Object.Parent!;

    /// <summary>The template's frame of the words.</summary>
    private Sprite? frame;

    /// <summary>The template's colours for the text, the name and the time.</summary>
    private (Color Said, Color Who, Color Time)? usual;

    /// <summary>The template's edges around the words, without the button of a replay.</summary>
    private Edges? around;

    /// <param name="age">Empty to show none.</param>
    /// <param name="color">Null for the usual one.</param>
    public void Show(QVMessage message, string text, string age, bool showsFleet, Color? color = null,
        Color? nameColor = null)
    {
        var isAnnouncement = message.ActivityType == ActivityType.AllianceAnnouncement;
        if (isAnnouncement) face.Show(SpriteDesign.ByKey("ChatAnnounce"));
        else face.Show(message);
        face.ground.OrNull()?.Object.Active = !isAnnouncement;
        var picture = Bubble.Get<Image>()!;
        frame ??= picture.Sprite;
        picture.Sprite = isAnnouncement ? Sprites.Current.Find("bubble.notice") : frame;
        who.Text = message.UserName;
        said.Text = text;
        time.Text = age;
        if (fleet.IsAlive()) fleet.Text = showsFleet ? message.AllianceName : "";
        if (badge.IsAlive()) badge.ShowSmallBadge(showsFleet ? message.AllianceSpriteId : 0);
        usual ??= (said.Color, who.Color, time.Color);
        var colors = usual.Value;
        said.Color = color ?? colors.Said;
        who.Color = nameColor ?? colors.Who;
        time.Color = colors.Time;
        Bubble.LocalScale = Vector3.One;
        replay.Active = message.ActivityType == ActivityType.Replay;
        if (replay.Active) time.Text = "";
        var bubble = Bubble.Get<LayoutGroup>()!;
        around ??= bubble.Padding;
        var edges = around.Value;
        bubble.Padding = edges with { Right = edges.Right + (replay.Active ? ReplayPadding : 0) };
    }

    /// <summary>The words have just been said: their bubble grows from its tip.</summary>
    public void Appear()
    {
        Bubble.LocalScale = new Vector3(0, 0, 1);
        Bubble.ScaleTo(Vector3.One, GrowTime).With(Ease.QuadOut);
    }
}
