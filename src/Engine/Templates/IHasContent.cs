namespace Quorvane.Engine;

/// <summary>A widget whose elements go into a part of it, as the rows of a scroll area do.</summary>
public interface IHasContent
{
    SceneObject Content { get; }
}
