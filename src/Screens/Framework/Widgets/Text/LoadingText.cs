using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A text followed by a pattern that grows and starts again, as in "Loading...".</summary>
public sealed class LoadingText : Component
{
    public static readonly IReadOnlyList<string> DefaultPattern = ["", ".", ".", "."];

    private bool requireUpdate;

    public Label loadingText = null!;
    public string preLoadingText = "";
    public string[] postLoadingText = [.. DefaultPattern];

    public void SetPrimaryTextAndAnimateText(string text, string[]? postLoadingTexts = null)
    {
        preLoadingText = text;
        loadingText.Text = text;
        if (postLoadingTexts != null) postLoadingText = postLoadingTexts;
        requireUpdate = true;
    }

    protected override void OnEnabled() => Run(Animate(), nameof(Animate));
    protected override void OnDisabled() => Object.StopTasks(nameof(Animate));

    private IEnumerator<Wait> Animate()
    {
        while (true)
        {
            requireUpdate = false;
            var shown = preLoadingText;
            foreach (var piece in postLoadingText)
            {
                shown += piece;
                loadingText.Text = shown;
                yield return Wait.Seconds(0.5);
                if (requireUpdate) break;
            }
            if (postLoadingText.Length == 0) yield return Wait.Seconds(0.5);
        }
    }
}

/// <summary>A waiting picture with its text.</summary>
public sealed class LoadingUI : Component
{
    public Image? loadingImage;
    public LoadingText loadingText = null!;

    public void SetPrimaryTextAndAnimateText(string text, string[]? postLoadingTexts = null) =>
        loadingText.SetPrimaryTextAndAnimateText(text, postLoadingTexts);

    /// <summary>Takes the whole picture away, not only this component.</summary>
    public new void Remove() => Object.Destroy();
}

/// <summary>Makes a string grow after a label's text, again and again.</summary>
public sealed class GSAnimateText : Component
{
    private GameTask? animate;
    private string originalText = "";

    [TemplateName("textComp")] public Label? TextComp;
    public string AnimateString = "...";

    /// <summary>Seconds per letter.</summary>
    public float Speed = 0.5f;

    /// <summary>Call it once the label has its text: dots that are already there would stay.</summary>
    public void StartAnimate()
    {
        if (!IsRunning || !TextComp.IsAlive()) return;
        originalText = TextComp.Text;
        StopAnimate();
        animate = Run(Animate(TextComp));
    }

    public void StopAnimate() => animate?.Stop();

    protected override void OnDisabled() => StopAnimate();

    private IEnumerator<Wait> Animate(Label label)
    {
        for (var length = 1; ; length = length < AnimateString.Length ? length + 1 : 1)
        {
            label.Text = originalText + AnimateString[..Math.Min(length, AnimateString.Length)];
            yield return Wait.Seconds(Speed);
        }
    }
}
