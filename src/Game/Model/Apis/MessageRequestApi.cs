/*
 * Holds the text that the more specific message requests inherit.
 */
namespace Quorvane.Game;

public class MessageRequestApi : BaseRequestApi
{
    public string? Message { get; set; }
}
