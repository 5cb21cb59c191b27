using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>What calls of the user service share. The calls themselves are in the other parts.</summary>
public partial class UserManager
{
    /// <summary>The small check value of the user service, from the access token.</summary>
    public static int CheckSumPasswordWithString(string text) =>
        new[] { 0, 1, 3 }.Where(at => at < text.Length).Sum(at => text[at]);

    public static int TimeCheckSumForDate(DateTime date) => date.Second * date.Minute;

    internal static int SmallCheckValue(DateTime date) =>
        CheckSumPasswordWithString(Login.AccessToken) + TimeCheckSumForDate(date);

    /// <summary>Starts a call that proves itself with the small check value.</summary>
    private ServerCall CheckedCall(string path, [CallerMemberName] string action = "")
    {
        var now = SharedManager.CurrentTime();
        return Call(path, action).Secure().Field("clientDateTime", now)
            .Field("checksum", SmallCheckValue(now)).Token();
    }

    /// <summary>
    /// A call that appears in logs under the server's name for it, not under the name of the method here.
    /// </summary>
    private ServerCall CallByPath(string path) => Call(path, path[(path.LastIndexOf('/') + 1)..]);

    /// <summary>Puts the call's name into the success message, which callers expect.</summary>
    private static DownloadDelegate Named(DownloadDelegate? done, [CallerMemberName] string call = "") =>
        (message, success, code) => done?.Invoke(success ? call + " Success" : message, success, code);

    private static DownloadDelegate Named(QVSDownloadCompletionHandler? handler, string source) =>
        (message, success, code) =>
            handler?.Invoke(success ? source + " Success" : message, success, code, success ? "" : source);

    private static void ShowFailure(QVServerMessage? failure)
    {
        if (failure != null) AlertController.ShowAlert("Oops".Translate(), failure.Message, isError: true);
    }
}
