/*
 * Holds the base records of requests and replies: a request inherits its access token, and a reply
 * its error code and message.
 */
namespace Quorvane.Game;

public abstract class BaseApi : Jsonable;

public class BaseRequestApi : BaseApi
{
    public Guid AccessToken { get; set; }
}

public class BasePaginatedRequestApi : BaseRequestApi
{
    /// <summary>
    /// With the defaults 0 and 20 a request covers the first 20 entries; skip = 20 gives the next.
    /// </summary>
    public int skip { get; set; }
    public int take { get; set; } = 20;
}

public class BaseResponseApi : BaseApi
{
    public ErrorCode ErrorCode { get; set; } = ErrorCode.NoError;
    public string ErrorMessage { get; set; } = "";
}

public class DesignRequestApi : BaseRequestApi
{
    public string LanguageKey { get; set; } = "en";
}

public class StatsRequestApi : BaseRequestApi;

public class TestSharedModelRequestApi : StatsRequestApi
{
    public string? TestString { get; set; }
    public int TestNum { get; set; }
    public bool TestBool { get; set; }
    public double TestDouble { get; set; }
}
