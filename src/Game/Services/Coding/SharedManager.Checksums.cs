namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>The small checksum of a request, from the access token and the time that the request sends.</summary>
    public static int GetChecksum(string accessToken, DateTime clientTime) =>
        ChecksumPasswordWithString(accessToken) + TimeCheckSum(clientTime);

    /// <summary>The codes of the first three characters; what isn't ASCII counts as a question mark.</summary>
    public static int ChecksumPasswordWithString(string text) =>
        text.Take(3).Sum(character => char.IsAscii(character) ? character : '?');

    public static int TimeCheckSum(DateTime date) => date.Minute * date.Second;
}
