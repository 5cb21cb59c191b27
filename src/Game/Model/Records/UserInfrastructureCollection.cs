/*
 * Ties a player's collected rewards and their dates to one building.
 */
namespace Quorvane.Game;

public class UserInfrastructureCollection : UserCollection
{
    public int UserInfrastructureCollectionId { get; set; }
    public int StarSystemInfrastructureId { get; set; }
}
