/*
 * Runs a quiz that stands between the player and the game. Begin makes sure that there is a
 * question, builds it and lets the host speak; when his line is left, StartQuiz shows the
 * question, unless a lock is running and its message comes instead. SubmitAnswers sends the picked
 * options and AnswerSubmitted branches on the reply. Success and unexpected errors restart the
 * game, a wrong answer leads to ResetQuestions, and a third failure leads to the lock message,
 * which ends in ResetQuestions too.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A game show with one question. Players who answer it are people, and may go on playing.</summary>
public sealed partial class QuizSceneController : ShowcaseScene<QuizSceneController>
{
    private const double FadeTime = 0.5, ReadingTime = 0.5, AfterLock = 10, SummonDelay = 3;

    private readonly List<QuizButton> quizButtons = [];

    public StoryTeller teller = null!;
    public OpacityGroup stage = null!, storyPanel = null!, quizQuestionPanel = null!;
    public SceneObject quizQuestionContentPanel = null!;
    public Label quizQuestionText = null!;
    public Image quizQuestionImage = null!, host = null!;
    public Button submitButton = null!;
    public Template answer = null!;

    /// <summary>The player comes from the start of the game, not out of a scene.</summary>
    [PerSession] public static partial bool isReturning { get; set; }

    protected override bool CanBegin => true;

    /// <summary>
    /// Begin fills in a missing quiz before the first read. An accepted answer sets it to null, so
    /// it must not be read after that until a new one is set.
    /// </summary>
    private static QVQuiz Quiz => UserManager.currentQuiz!;

    /// <summary>Takes the player out of a scene in which the alarm sounds.</summary>
    public static void SummonPlayer(Component scene)
    {
        // The player comes out of a scene here, so Begin has to choose the full greeting and not
        // "Welcome back!".
        isReturning = false;
        Motion.After(scene, SummonDelay, static () => AlertController.ShowAlert(new AlertContent
        {
            Title = "???",
            Message = "It all happens so fast. Alarms sound as sensors read a teleport signature in the cabin. One second, you're in your captains chair. The next, you're standing awkwardly before a cheering studio audience.".Translate(),
            CanClickOutside = false,
            Closed = static () =>
            {
                AlertController.StopAlarm();
                GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.QuizScene),
                    "In transit...".Translate());
            },
        }));
    }

    public override void HandleEscapeButtonPress() => AlertController.ShowQuitDialog();

    protected override void Begin()
    {
        SoundManager.Instance.PlayMusic("GameShow");
        // The usual heartbeat may need the socket, which doesn't exist yet after the login. The quiz sends its own
        // through calls.
        Heartbeat.Instance.StopHeartbeatCheck(disconnectHub: true);
        // They start transparent, so that the later fades to 1 have something to show.
        foreach (var panel in (ReadOnlySpan<OpacityGroup>)[stage, storyPanel, quizQuestionPanel]) panel.Alpha = 0;
        SettingsManager.Instance.PrepareScene(() =>
        {
            // The settings may be ready only after the player has left; the scene's objects must
            // not be touched then.
            if (!this.IsAlive()) return;
            // Null and an id of 0 both count as no quiz. This has to come before
            // UpdateQuizContent, which reads the quiz without a check.
            if (UserManager.currentQuiz is not { QuizId: not 0 }) UserManager.currentQuiz = BackupQuiz();
            teller.OnlySpeaker = ("The Host".Translate(), SpriteDesign.ByKey("face.host"));
            host.SetImageSprite(teller.OnlySpeaker.Value.Face);
            UpdateQuizContent();
            stage.FadeTo(1, FadeTime);
            // A running lock skips the host's greeting and the question. Otherwise isReturning
            // decides only which line he says.
            if (UserManager.Instance.user.BlockAuthAttemptsUntilDate > SharedManager.CurrentTime()) ShowLockMessage();
            else Say(isReturning
                ? "Welcome back! Your seat is still warm.".Translate()
                : "Good evening, [username]! One question, and your ship is yours.".Translate(), StartQuiz);
        });
    }

    /// <summary>Rebuilds the question and what can be picked.</summary>
    public void UpdateQuizContent()
    {
        quizQuestionContentPanel.DestroyChildren();
        // The list must be emptied along with the destroyed buttons, or SubmitAnswers would still
        // read picks from the previous question.
        quizButtons.Clear();
        var hasPicture = !string.IsNullOrWhiteSpace(Quiz.ImageQuestion);
        quizQuestionImage.Object.Active = hasPicture;
        // A picture wins over the text: if the quiz has both, only the picture is seen.
        quizQuestionText.Object.Active = !hasPicture && !string.IsNullOrWhiteSpace(Quiz.Question);
        quizQuestionText.Text = Quiz.Question;
        if (hasPicture) quizQuestionImage.Sprite = AssetFileManager.ConvertBase64StringToSprite(Quiz.ImageQuestion);
        // Options beyond the maximum are dropped, and the rest keep their order.
        foreach (var option in Quiz.Options.Take(QVQuiz.MaxOptions))
        {
            var button = answer.Make<QuizButton>(quizQuestionContentPanel);
            button.SetAnswer(option);
            quizButtons.Add(button);
        }
    }

    public void SubmitAnswers()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Keeps a second tap from sending the answers again; AnswerSubmitted turns the button back
        // on.
        submitButton.Interactable = false;
        AlertController.ShowWaitPanel("Submitting Answers...".Translate());
        // Picks are joined in the order of the buttons, without quantities. If nothing is picked,
        // an empty text is sent.
        var picked = string.Join('|', quizButtons.Where(static button => button.selected)
            .Select(static button => button.answer.ConvertCurrencyTypeToStringFormat(showQuantity: false)));
        UserManager.Instance.SubmitQuiz(Quiz.QuizId, picked, AnswerSubmitted);
    }

    private void AnswerSubmitted(QVServerMessage? message, ErrorCode code)
    {
        if (!this.IsAlive()) return;
        AlertController.HideWaitPanel();
        submitButton.Interactable = true;
        // No message means that the answer was accepted. The quiz is forgotten before the host's
        // line leads to the restart.
        if (message == null)
        {
            UserManager.currentQuiz = null;
            Say("Human! Or very well trained.".Translate(), SharedManager.ForceRestart);
        }
        // The refusal doesn't say how long the player has to wait, but the player's record does.
        else if (code == ErrorCode.RecaptchaFailedThreeTimes)
            UserManager.Instance.GetCurrentUser((_, _, _) =>
                Say("Three misses. Please wait where the chairs are soft.".Translate(), ShowLockMessage));
        else if (code == ErrorCode.RecaptchaFailed) Say("So close! We blame the lighting.".Translate(), ResetQuestions);
        else AlertController.ShowAlert("Oops".Translate(), message.Message, isError: true,
            closeAction: SharedManager.ForceRestart);
    }

    /// <summary>
    /// Hides the question while the host speaks. The action runs when his only line is left, so
    /// each caller decides there what comes next.
    /// </summary>
    private void Say(string line, Action then)
    {
        Show(quizQuestionPanel, isShown: false);
        Show(storyPanel, isShown: true);
        teller.Tell([line], onLeft: then);
    }

    /// <summary>The button waits a moment, so that a double tap on the host's last line gives no answer.</summary>
    private void StartQuiz()
    {
        submitButton.Interactable = false;
        Show(storyPanel, isShown: false);
        Show(quizQuestionPanel, isShown: true);
        Motion.After(this, ReadingTime, () => submitButton.Interactable = true);
    }

    /// <summary>A panel that is fading out takes no more taps.</summary>
    private static void Show(OpacityGroup panel, bool isShown)
    {
        panel.CatchesPointer = isShown;
        // A panel must be active before it fades in, or the fade wouldn't be seen. When hiding, it
        // is turned off only after the fade, in the step that follows it.
        if (isShown) panel.Object.Active = true;
        panel.FadeTo(isShown ? 1 : 0, FadeTime).Then(() => panel.Object.Active = isShown);
    }

    private void ShowLockMessage()
    {
        Show(storyPanel, isShown: false);
        // With 90.4 seconds left, the delay is 100 (90.4 + 10, cut to a whole number). If the lock
        // has already run out, Max turns the negative rest into 0 and 10 seconds remain.
        var left = (UserManager.Instance.user.BlockAuthAttemptsUntilDate - SharedManager.CurrentTime()).TotalSeconds;
        AlertController.ShowAlert(new AlertContent
        {
            Title = "The Naughty Corner".Translate(),
            Message = "You're temporarily banned from answering the quiz.".Translate(),
            Closed = ResetQuestions, ButtonText = "Continue".Translate(), Delay = (int)(Math.Max(0, left) + AfterLock),
        });
    }

    /// <summary>A heartbeat brings the next question.</summary>
    private void ResetQuestions()
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // The callback ignores what the heartbeat hands it: UpdateQuizContent reads whatever quiz
        // UserManager holds by then.
        Heartbeat.Instance.CheckHeartbeat(SharedManager.CurrentTime(), (_, _, _, _) =>
        {
            // Comes before the check below, so that the wait panel goes away even if this scene
            // has been left.
            AlertController.HideWaitPanel();
            if (!this.IsAlive()) return;
            UpdateQuizContent();
            StartQuiz();
        });
    }

    /// <summary>
    /// Stands in when Begin finds no quiz with an id. The options are pairs of type and id,
    /// separated by a bar, and QuizId isn't set.
    /// </summary>
    private static QVQuiz BackupQuiz() => new()
    {
        QuizType = QuizType.Recaptcha, QuestionType = QuestionType.Item, Question = "Pick any item".Translate(),
        OptionsString = "item:5|item:7|item:9|item:11|item:13|item:15|item:18|item:20",
    };
}
