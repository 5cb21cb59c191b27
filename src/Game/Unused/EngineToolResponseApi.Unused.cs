/*
 * Adds nothing to BaseResponseApi, but is the base of GetDesignsResponseApi.
 */
namespace Quorvane.Game;

public class EngineToolResponseApi : BaseResponseApi;
