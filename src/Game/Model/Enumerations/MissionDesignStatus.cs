/*
 * Lists the stages of a mission design, from draft to archive.
 */
namespace Quorvane.Game;

public enum MissionDesignStatus
{
    None, Draft, Review, Published, DependencyReview, Archive, DeleteReview,
}
