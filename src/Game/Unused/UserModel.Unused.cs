/*
 * Gives BaseModel another type name and adds no members to it.
 */
namespace Quorvane.Game;

public class UserModel : BaseModel;
