using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Tells lines one after another: the speaker's face and name, and the words letter by letter. A tap leads on.
/// "[12]Moth: Overdue." has the picture 12, "[userprofile]" the player's captain, "[username]" is the player's name.
/// </summary>
public sealed class StoryTeller : Component
{
    private const double FadeTime = 0.5, DoubleTap = 0.4;
    private const int ParallelDownloads = 10;
    private const string Captain = "userprofile";

    /// <summary>Stands for the player's name until a line is taken apart: the name can have any letters.</summary>
    private const string NameMark = "\uE000";

    private readonly Queue<string> lines = new();
    private GameTask? typing, waiting;
    private Action? whenTold, whenLeft;
    private double lastTap = double.NegativeInfinity;
    private bool isFetching, skips;
    private string speakerName = "";

    public Image face = null!;
    public Label text = null!;

    /// <summary>The plate that fades in when the speaker changes.</summary>
    public OpacityGroup? plate;
    public Label? speaker;
    public SceneObject? speakerTag;

    /// <summary>Shown while a tap does something: it ends the typing, brings the next line, or leads on.</summary>
    public SceneObject? tapArea;
    public SceneObject? more;

    /// <summary>Seconds after which the next line comes by itself; 0 waits for a tap.</summary>
    public double goesOnAfter;

    /// <summary>A line without a speaker keeps the last name.</summary>
    public bool keepsSpeaker;

    /// <summary>Speaks all lines.</summary>
    [NotCopied] public (string Name, SpriteDesign? Face)? OnlySpeaker { get; set; }

    public bool IsTyping => typing is { HasEnded: false };

    /// <summary>Begins at once, or with the next tap.</summary>
    /// <param name="onTold">The last line is complete, or there is none.</param>
    /// <param name="onLeft">A tap after it.</param>
    public void Tell(IEnumerable<string> texts, Action? onTold = null, Action? onLeft = null, bool waits = false)
    {
        lines.Clear();
        foreach (var line in texts) lines.Enqueue(line);
        whenTold = onTold;
        whenLeft = onLeft;
        if (lines.Count == 0) End();
        else if (waits) ShowTap(isShown: true);
        else Next();
    }

    public void ContinueMissionStory()
    {
        if (isFetching) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        waiting?.Stop();
        var now = Clock.Current.RealNow;
        var isDouble = lines.Count > 0 && now - lastTap < DoubleTap;
        // A quick second tap leads to the last line at once.
        if (isDouble)
        {
            while (lines.Count > 1) lines.Dequeue();
            DisplayAnimatedText(lines.Dequeue(), atOnce: true);
            return;
        }
        if (IsTyping) skips = true;
        else if (lines.Count > 0) Next();
        else if (whenLeft is { } leave)
        {
            whenLeft = null;
            leave();
        }
        lastTap = now;
    }

    private void Next() => DisplayAnimatedText(lines.Dequeue(), atOnce: false);

    private void DisplayAnimatedText(string line, bool atOnce)
    {
        typing?.Stop();
        ShowTap(isShown: true);
        var pieces =
            MissionManager.SeparateSpecialCaseFromStoryText(MissionManager.ParseUsernameInStoryTexts(line, NameMark));
        var picture = OnlySpeaker is { } only ? only.Face : FaceOf(pieces[0]);
        face.Object.Active = picture != null;
        if (picture == null)
        {
            CompleteDisplayAnimatedText(pieces[^1], atOnce);
            return;
        }
        isFetching = true;
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, picture);
        AlertController.StartAssetDownload(files, ParallelDownloads, downloadDel: null,
            new QVSTypedActionCompletionHandler<bool>(Object, success =>
            {
                isFetching = false;
                if (success && face.Sprite != picture.EngineSprite)
                {
                    face.SetImageSprite(picture);
                    face.Alpha = 0;
                    face.FadeTo(1, FadeTime);
                }
                CompleteDisplayAnimatedText(pieces[^1], atOnce);
            }));
    }

    private static SpriteDesign? FaceOf(string tag)
    {
        if (tag.Equals(Captain, StringComparison.OrdinalIgnoreCase))
            return CurrentPlayer.Instance.Ship?.PlayerQVCharacter?.ProfileSprite;
        return int.TryParse(tag, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id)
            ? Designs.Find<SpriteDesign>(id)
            : null;
    }

    private void CompleteDisplayAnimatedText(string line, bool atOnce)
    {
        var name = Markup.Plain(UserManager.Instance.user?.ShownName);
        var pieces = Array.ConvertAll(MissionManager.SeparateSpeaker(line),
            piece => piece.Replace(NameMark, name, StringComparison.Ordinal));
        var isNew = ShowSpeaker(OnlySpeaker?.Name ?? (pieces.Length > 1 ? pieces[0] : ""));
        if (plate.IsAlive())
        {
            if (isNew) plate.Alpha = 0;
            plate.FadeTo(1, FadeTime);
        }
        var words = pieces[^1];
        skips = false;
        if (atOnce) AnimateMainTextEnd(words);
        else typing = Run(AnimateMainText(words));
    }

    /// <summary>Names the speaker. False when the same one goes on, or nobody speaks.</summary>
    private bool ShowSpeaker(string name)
    {
        if (keepsSpeaker && name.Length == 0) return false;
        var isNew = name.Length > 0 && name != speakerName;
        speakerName = name;
        if (speaker.IsAlive()) speaker.Text = name;
        var sign = speakerTag.OrNull() ?? speaker.OrNull()?.Object;
        var staysNamed = keepsSpeaker || OnlySpeaker != null;
        if (sign != null) sign.Active = name.Length > 0 && (isNew || staysNamed);
        return isNew;
    }

    /// <summary>The words keep their places while they appear.</summary>
    private IEnumerator<Wait> AnimateMainText(string words)
    {
        var count = 0;
        while (count < words.Length && !skips)
        {
            var sounds = count % 2 == 1;
            count += char.IsHighSurrogate(words[count]) ? 2 : 1;
            text.Text = $"{words[..count]}<color=#00000000>{words[count..]}</color>";
            // The face nods by one pixel every few letters. At each letter it would look like two faces.
            face.Object.DrawOffset.Place = new(0, count / 6 % 2);
            if (sounds) SoundManager.Instance.PlaySound("text");
            yield return Wait.Frame;
        }
        face.Object.DrawOffset.Place = default;
        typing = null;
        AnimateMainTextEnd(words);
    }

    private void AnimateMainTextEnd(string words)
    {
        text.Text = words;
        if (lines.Count == 0) End();
        else
        {
            if (more.IsAlive()) more.Active = true;
            if (goesOnAfter > 0) waiting = Run(GoOn());
        }
    }

    private IEnumerator<Wait> GoOn()
    {
        yield return Wait.Seconds(goesOnAfter);
        Next();
    }

    private void End()
    {
        ShowTap(whenLeft != null);
        if (more.IsAlive()) more.Active = whenLeft != null;
        whenTold?.Invoke();
    }

    private void ShowTap(bool isShown)
    {
        if (tapArea.IsAlive()) tapArea.Active = isShown;
        if (more.IsAlive()) more.Active = isShown && !IsTyping && lines.Count > 0;
    }
}
