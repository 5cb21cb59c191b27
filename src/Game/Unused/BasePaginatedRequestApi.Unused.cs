/*
 * Adds paging to a request: by default 20 entries with none skipped.
 */
namespace Quorvane.Game;

public class BasePaginatedRequestApi : BaseRequestApi
{
    public int skip { get; set; }
    public int take { get; set; } = 20;
}
