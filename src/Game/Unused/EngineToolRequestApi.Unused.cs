/*
 * Adds nothing to BaseRequestApi, but is the base of GetDesignsRequestApi.
 */
namespace Quorvane.Game;

public class EngineToolRequestApi : BaseRequestApi;
