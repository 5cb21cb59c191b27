/*
 * Numbers the sort choices from Votes, 0, to MyCreations, 4.
 */
namespace Quorvane.Game;

public enum UGCSkinSortType
{
    Votes, Newest, Oldest, Liked, MyCreations,
}
