using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Lets the group on its object place the children, and leaves them alone from the third frame on.</summary>
public abstract class LayoutGroupInitOnly<T> : Component where T : LayoutGroup, new()
{
    protected override void OnEnabled()
    {
        Object.GetOrAdd<T>().Enabled = true;
        Run(SwitchOff());
    }

    private IEnumerator<Wait> SwitchOff()
    {
        yield return Wait.Frame;
        yield return Wait.Frame;
        Get<T>()!.Enabled = false;
    }
}

public sealed class HorizontalLayoutGroupInitOnly : LayoutGroupInitOnly<Row>;

public sealed class VerticalLayoutGroupInitOnly : LayoutGroupInitOnly<Column>;
