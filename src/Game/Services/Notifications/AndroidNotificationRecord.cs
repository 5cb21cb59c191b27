namespace Quorvane.Game;

/// <summary>A scheduled reminder as stored in the file.</summary>
public sealed class AndroidNotificationRecord
{
    public NotificationType type;
    public int identifier;
    public string title = "";
    public string message = "";
    public DateTime date;
    public string smallIcon = "icon_0";
    public string largeIcon = "icon_1";
}
