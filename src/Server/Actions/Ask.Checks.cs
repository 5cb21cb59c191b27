using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Whether a call is intact, and not too frequent. <c>Ask.Player.cs</c> finds out who is calling.</summary>
internal sealed partial class Ask
{
    /// <summary>The date at which the game made the call, by its own clock.</summary>
    public DateTime Time => Date("clientDateTime");
    /// <summary>The token that proves who is calling.</summary>
    public string LoginToken => Text("accessToken");

    /// <summary>Refuses a call that was changed on its way. Being intact says nothing about rights.</summary>
    public void Check(params object[] values)
    {
        var text = string.Concat(values.Select(static value => value is DateTime date
            ? date.ToString(XmlValues.DateFormat, CultureInfo.InvariantCulture)
            : Convert.ToString(value, CultureInfo.InvariantCulture)));
        if (!text.OskwellEncryptString().Equals(Text("checksum"), StringComparison.OrdinalIgnoreCase))
            throw new Refusal("The checksum is wrong.");
    }

    /// <summary>Checks the digest of the many calls in which it covers only their time.</summary>
    public void CheckByTime() => Check(Time, Configuration.ChecksumKey);

    /// <summary>
    /// Checks the small value that some calls send in place of a digest, made of the token and the time.
    /// </summary>
    public void CheckByLogin()
    {
        var (token, time) = (LoginToken, Time);
        if (token.Length >= 4)
        {
            // Games calculate the checksum in two ways, which take the token's third letter from different places.
            var third = Int("checksum") - token[0] - token[1] - time.Second * time.Minute;
            if (third == token[2] || third == token[3]) return;
        }
        throw new Refusal("The checksum is wrong.");
    }

    /// <summary>
    /// Counts a try, and refuses it if there have been too many within the same span of time. Returns their number.
    /// </summary>
    /// <param name="owner">Whose tries are counted together, such as a channel's; by default the player's own.</param>
    public int Limit(string name, int times, TimeSpan span, int? owner = null)
    {
        var count = World.RaiseCount(owner ?? PlayerId, name, (int)((Now - DateTime.UnixEpoch).Ticks / span.Ticks));
        return count <= times ? count : throw new Refusal("Please wait a moment.");
    }

    /// <summary>Counts a try of the player, and refuses it if there were too many today.</summary>
    public void Limit(string name, int perDay)
    {
        if (World.RaiseCount(PlayerId, name, Now) > perDay) throw new Refusal("You have reached today's limit.");
    }
}
