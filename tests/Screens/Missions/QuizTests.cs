/*
 * Takes a player through the quiz scene, first with a wrong answer and then with the right one,
 * until the ship is back. Listen brings the host's talk to its end before each answer, because the
 * question can't be clicked earlier. The right answer is looked up in the game's own content by
 * the text on the screen, so the test works for whichever question comes.
 */
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>Players who have attacked without a rest must answer a question before their ship is back.</summary>
public sealed class QuizTests : IDisposable
{
    private readonly HomeGame game = new();
    public void Dispose() => game.Dispose();

    private static QuizSceneController Show => QuizSceneController.Instance!;

    [Fact]
    public void A_wrong_answer_brings_another_question_and_the_right_one_leads_home()
    {
        game.Ask("/TestService/Quiz?");
        AlertController.ForceDisconnect();
        game.Game.Until(static () => Scenes.Current.ActiveName == "QuizScene");
        Listen();
        var first = UserManager.currentQuiz!.QuizId;
        // Nothing has been chosen, which counts as a wrong answer, and the next question must have
        // another id.
        game.Click("Submit");
        Listen();
        Assert.NotEqual(first, UserManager.currentQuiz!.QuizId);

        var known = XElement.Load(Path.Combine(AppFiles.Folder("content"), "world", "quizzes.xml")).Elements()
            .First(static question => (string?)question.Attribute("QuestionText") == Show.quizQuestionText.Text);
        // A question may have several right answers, separated by bars. Each button whose answer,
        // written without its quantity, is among them is clicked.
        var right = ((string)known.Attribute("Right")!).Split('|');
        foreach (var button in Show.quizQuestionContentPanel.GetAll<QuizButton>()
                .Where(button => right.Contains(button.answer.ConvertCurrencyTypeToStringFormat(showQuantity: false))))
            game.Hand.Click(button.Object);
        game.Click("Submit");
        Show.teller.ContinueMissionStory();
        game.Game.Frames(10);
        Show.teller.ContinueMissionStory();
        game.ArriveAtHome();
        Assert.Null(UserManager.currentQuiz);
    }

    /// <summary>Waits until the host has said his line and the question is there.</summary>
    private void Listen()
    {
        game.Game.Until(static () => Show.storyPanel.Object.Active);
        game.Game.Until(static () =>
        {
            // The condition itself urges the host on at each check, so the wait can't get stuck on
            // a line that expects a tap.
            Show.teller.ContinueMissionStory();
            return Show.quizQuestionPanel is { CatchesPointer: true, Object.Active: true };
        });
        game.Settle();
    }
}
