/*
 * Gives the requests about users a common base without adding data.
 */
namespace Quorvane.Game;

public class UserRequestApi : BaseRequestApi;
