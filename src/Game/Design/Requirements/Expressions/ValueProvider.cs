namespace Quorvane.Game;

/// <summary>A condition or a number that can be replaced at any time. It is false and 0 until it is set.</summary>
public class ValueProvider : ILogicResult, INumberProvider
{
    private ILogicResult? truth;
    private INumberProvider? number;

    public virtual double GetNumber() => number?.GetNumber() ?? (truth?.GetResult() == true ? 1 : 0);
    public virtual bool GetResult() => truth?.GetResult() ?? number?.GetNumber() > 0;

    public virtual void Set(bool aValue) => (truth, number) = (new ConstantBool(aValue), null);
    public virtual void Set(double aValue) => (truth, number) = (null, new ConstantNumber(aValue));

    /// <summary>Sets a function, which is called at each evaluation.</summary>
    public virtual void Set(Func<bool> aValue) => (truth, number) = (new DelegateBool(aValue), null);
    public virtual void Set(Func<double> aValue) => (truth, number) = (null, new DelegateNumber(aValue));
}
