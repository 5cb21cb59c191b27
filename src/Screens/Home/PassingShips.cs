/*
 * Sends ships across the background from two sources: a random player hull after each pause, and
 * the sender's ship for each new public chat line that Echo lets through. Both end in Pass, which
 * shares one limit on ships and picks speed, direction and height at random. The chat subscription
 * lasts from OnEnabled to OnDisabled.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Other captains fly past behind the player's ship. New lines of the public chat pass with their captains.
/// </summary>
public sealed class PassingShips : Component
{
    private const int MaxAtOnce = 3, MaxLineLength = 60;
    private const float MinSpeed = 14, MaxSpeed = 30, MaxOffset = 0.32f;
    private const double MinPause = 15, MaxPause = 45;

    public Template ship = null!;

    protected override void OnEnabled()
    {
        MessageManager.newMessageDelegate.Add(this, news =>
        {
            // The chat also reports old lines when it opens. Only new ones come by push.
            if (news.IsPusher) Echo(news.Message);
        });
        Run(Traffic());
    }

    protected override void OnDisabled() => MessageManager.newMessageDelegate.RemoveFor(this);

    private void Echo(QVMessage message)
    {
        var player = UserManager.Instance.user;
        if (message.MessageType != MessageType.Public || message.UserId == player.Id
            || message.MessageString.Length == 0
            || player.UserHasStatus(UserStatus.MutePublicChat) || UserManager.Instance.IsBlocked(message))
            return;
        // Markup goes before the cut, so tags don't count towards the 60 characters and none is
        // cut in half.
        var line = Markup.Strip(message.MessageString.ReplaceLineEndings(" "));
        if (line.Length > MaxLineLength) line = line[..MaxLineLength] + "...";
        Pass(ShipManager.GetShipDesignById(message.ShipDesignId), message.UserId, $"{message.UserName}: {line}");
    }

    private IEnumerator<Wait> Traffic()
    {
        while (true)
        {
            // Between 15 and 45 seconds; a random value of 0.5 gives 30.
            yield return Wait.Seconds(MinPause + Random.Shared.NextDouble() * (MaxPause - MinPause));
            var hulls = ShipManager.GetShipDesignList().FindAll(static hull => hull.ShipType == ShipType.Player);
            if (hulls.Count > 0) Pass(hulls[Random.Shared.Next(hulls.Count)], speaker: 0, line: "");
        }
    }

    private void Pass(ShipDesign? hull, int speaker, string line)
    {
        // A ship without a picture, or one that comes while three are present, is dropped and not
        // queued, along with its chat line.
        if (Designs.Find<SpriteDesign>(hull?.MiniShipSpriteId ?? 0)?.EngineSprite is not { } picture
                || Object.Children.Count >= MaxAtOnce)
            return;
        var pace =
            (MinSpeed + Random.Shared.NextSingle() * (MaxSpeed - MinSpeed)) * (Random.Shared.Next(2) == 0 ? 1 : -1);
        // The offset is at most 0.32 of the height either way: a random 0.75 gives 0.5, thus 0.16
        // of the height.
        ship.Make<BackgroundShip>(Object).Fly(picture, speaker, line, pace,
            (Random.Shared.NextSingle() * 2 - 1) * MaxOffset * Object.Height);
    }
}
