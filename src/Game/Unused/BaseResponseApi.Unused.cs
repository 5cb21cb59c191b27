/*
 * Carries a request's outcome; a new one reports NoError and no message.
 */
namespace Quorvane.Game;

public class BaseResponseApi : BaseApi
{
    public ErrorCode ErrorCode { get; set; } = ErrorCode.NoError;
    public string ErrorMessage { get; set; } = "";
}
