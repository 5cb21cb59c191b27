/*
 * Runs two games against one server and checks what passes between their players. The second game
 * is built on the first, and while it is current the static managers speak for its player. Turn
 * hands them back to the first game, so a test takes a turn before it reads or drives the first
 * player again.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class TwoPlayersTests
{
    [Fact]
    public void A_player_gets_news_of_others_and_is_still_the_same_after_a_restart()
    {
        using var first = new HomeGame();
        var (name, id) = (UserManager.Instance.user.Name, UserManager.Instance.user.Id);
        var heard = new List<string>();
        MessageManager.newMessageDelegate.Add(this, news => heard.Add(news.Message.Serialize()));

        using (var second = new HomeGame(on: first))
        {
            Assert.NotEqual(id, UserManager.Instance.user.Id);
            second.Ask($"/UserService/AddFriend2?friendUserId={id}");
            // The id was read before the second game took over the managers. The listener was
            // added for the first player, so the first game needs a turn to run until the news
            // arrives.
            using (first.Turn()) first.Game.Until(() => heard.Count > 0);
        }

        using var turn = first.Turn();
        first.Restart();
        Assert.Equal((name, id), (UserManager.Instance.user.Name, UserManager.Instance.user.Id));
    }

    [Fact]
    public void A_verification_code_reaches_only_its_recipient()
    {
        using var first = new HomeGame();
        using (var second = new HomeGame(on: first))
        {
            UserManager.Instance.RegisterAccount("bea@example.org", "correct horse", false, null);
            // This server has no mail: the address counts at once.
            second.Game.Until(static () => UserManager.Instance.user.IsVerifiedAccount);
            UserManager.Instance.VerifyEmail(null);
            second.Game.Until(static () => Letter?.StartsWith("Your code", StringComparison.Ordinal) == true);
            // It is read before the code is typed, even if it came before the question.
            AlertController.ShowEmailCodeVerificationPanel("", "", "", null);
            second.Click("OK");
            second.Game.Until(static () => Letter == null);
        }
        using var turn = first.Turn();
        first.HearNews();
        Assert.Null(Letter);
    }

    /// <summary>
    /// Null stands for a missing panel as well as a closed one, so waiting for null means waiting
    /// until the letter is dismissed.
    /// </summary>
    private static string? Letter =>
        World.Current.Find<AlertPanel>() is { } panel && panel.IsOpen() ? panel.message.Text : null;
}
