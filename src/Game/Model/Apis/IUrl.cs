/*
 * Lets a class write itself as a query string for callers that know only the interface.
 */
namespace Quorvane.Game;

public interface IUrl
{
    string ToQueryString();
}
