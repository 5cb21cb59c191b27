/*
 * Adds one flag to a paginated request; donation messages are included unless the caller clears
 * it.
 */
namespace Quorvane.Game;

public class ListFleetMessagesApi : BasePaginatedRequestApi
{
    public bool includeDonationMessages { get; set; } = true;
}
