using System.Text.RegularExpressions;
using System.Xml;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Closes the question for the mailed code when the address was confirmed elsewhere, such as by the link in the mail.</summary>
public sealed class VerifyEmailMessageReceivedHelper : Component
{
    protected override void OnEnabled() => MessageManager.newMessageDelegate.Add(this, NewMessageReceived);
    protected override void OnDisabled() => MessageManager.newMessageDelegate.RemoveOf(this);

    private void NewMessageReceived((QVMessage Message, bool IsPusher) news)
    {
        var message = news.Message;
        if (!news.IsPusher || message.MessageType != MessageType.System || message.ActivityType != ActivityType.ModelUpdate || message.UserId != UserManager.Instance.user.Id) return;
        if (Get<FeatureLockedPanel>() is { IsCodeVerification: true } panel && IsVerified(message.ActivityArgument)) panel.VerificationCompleted(null);
    }

    private static bool IsVerified(string argument)
    {
        try
        {
            return QVObject.Deserialize<QVUser>(Regex.Unescape(argument)).EmailStatus == EmailVerificationStatus.IsEmailVerified;
        }
        catch (Exception e) when (e is XmlException or ArgumentException or InvalidOperationException)
        {
            SharedManager.LogException(null, e);
            return false;
        }
    }
}
