/*
 * Shows the posters one after another with a countdown and tells the caller once whether they were
 * seen to the end. Play stores the callback and starts Show, which closes the panel after the last
 * second and reports true through End. If the panel is destroyed earlier, OnDestroyed reports
 * false through the same method.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Three posters, fifteen seconds in all. There is no way out before the end.</summary>
public sealed class AdvertPanel : MenuPanel, PosterAdverts.IPosters
{
    private const int SecondsPerPoster = 5;

    private static readonly (string Picture, string Text)[] Posters =
    [
        ("crew.pirate.portrait", "Rusk & Daughters. Debts found, debts lost."),
        ("item.coffee", "Ooma's Urchin Soup. Please chew."),
        ("crew.robot.portrait", "Please Hold. Now with shorter music."),
    ];

    public Image picture = null!;
    public Label sentence = null!;
    public Label timeText = null!;

    private Action<bool>? ended;

    public void Play(Action<bool> ended)
    {
        this.ended = ended;
        Run(Show(), "Posters");
    }

    public override void HandleClose() { }

    /// <summary>Escape waits, too.</summary>
    public override void BackButtonPressed() { }

    private IEnumerator<Wait> Show()
    {
        // Three posters of five seconds make 15. The number is shown before it is lowered, so the
        // player sees 15 down to 1.
        var left = Posters.Length * SecondsPerPoster;
        foreach (var (key, text) in Posters)
        {
            picture.SetImageSprite(SpriteDesign.ByKey(key));
            sentence.Text = text.Translate();
            for (var i = 0; i < SecondsPerPoster; i++)
            {
                timeText.Text = left.ToString(CultureInfo.InvariantCulture);
                left--;
                yield return Wait.Seconds(1);
            }
        }
        CloseMenu(() => End(isSeen: true));
    }

    /// <summary>An advert that was closed in any other way counts as not seen.</summary>
    protected override void OnDestroyed() => End(isSeen: false);

    private void End(bool isSeen)
    {
        // The callback is cleared before it is called. When the panel is destroyed after a full
        // showing, End finds null and doesn't report a second time.
        var tell = ended;
        ended = null;
        tell?.Invoke(isSeen);
    }
}
