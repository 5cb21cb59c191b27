/*
 * Reports conversions between decimal and double or float, and rounding of double or float to
 * decimal places, in the Quorvane.Game assembly only. CheckConversion handles conversion
 * operations, CheckCall the calls and constructors. Both find a source and a target type, let
 * IsRefused judge the pair and report through Refuse.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Quorvane.Analyzers;

/// <summary>
/// Battles must end the same way on every version of .NET, but these results have changed between versions.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RoundingAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new("QV0006", "Digits that depend on the version of .NET",
        "Another version of .NET gives other digits here, and battles end differently: use BattleMath", "Quorvane",
        DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.AssemblyName != "Quorvane.Game") return;
            start.RegisterOperationAction(CheckConversion, OperationKind.Conversion);
            start.RegisterOperationAction(CheckCall, OperationKind.Invocation, OperationKind.ObjectCreation);
        });
    }

    /// <summary>Between decimal and floating-point numbers, either way.</summary>
    private static void CheckConversion(OperationAnalysisContext context)
    {
        var conversion = (IConversionOperation)context.Operation;
        if (IsRefused(conversion.Operand.Type, conversion.Type)) Refuse(context);
    }

    /// <summary>
    /// The platform's conversions other than casts, and its rounding to decimal places; rounding to whole numbers is
    /// the same in all versions.
    /// </summary>
    private static void CheckCall(OperationAnalysisContext context)
    {
        // Only two kinds of operation are registered for this method, so whatever isn't a call is
        // an object creation and the cast holds.
        var method = context.Operation is IInvocationOperation call
            ? call.TargetMethod
            : ((IObjectCreationOperation)context.Operation).Constructor;
        // Asking for at least one parameter also guards the reads of taken[0] below. A missing
        // constructor is null and fails the pattern.
        if (method is not { Parameters: { Length: > 0 } taken, ContainingNamespace.Name: "System" }) return;
        // A constructor returns void, so its target is the type it builds: "new decimal(1.5)" goes
        // from double to decimal, just as Convert.ToDecimal(1.5) does.
        var (from, to) = (taken[0].Type, method.ReturnsVoid ? method.ContainingType : method.ReturnType);
        // Math.Round(x, 2) on a double is refused because its second parameter is an int.
        // Math.Round(x) and Math.Round(x, MidpointRounding.ToEven) pass: one has no second
        // parameter, the other has an enum there.
        var rounds = method.Name == "Round" && IsFloat(from)
            && taken.Length > 1 && taken[1].Type.SpecialType == SpecialType.System_Int32;
        if (rounds || IsRefused(from, to)) Refuse(context);
    }

    /// <summary>
    /// One side must be decimal and the other floating-point; int to decimal or double to float
    /// passes.
    /// </summary>
    private static bool IsRefused(ITypeSymbol? from, ITypeSymbol? to) =>
        IsDecimal(to) && IsFloat(from) || IsFloat(to) && IsDecimal(from);

    private static void Refuse(OperationAnalysisContext context) =>
        context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation()));

    private static bool IsDecimal(ITypeSymbol? type) => KindOf(type) == SpecialType.System_Decimal;

    private static bool IsFloat(ITypeSymbol? type) =>
        KindOf(type) is SpecialType.System_Double or SpecialType.System_Single;

    /// <summary>
    /// Looks inside nullable types, so "double?" counts as double. A missing type gives null, which
    /// is neither decimal nor floating-point.
    /// </summary>
    private static SpecialType? KindOf(ITypeSymbol? type) =>
        type is INamedTypeSymbol { OriginalDefinition.SpecialType: SpecialType.System_Nullable_T } maybe
            ? maybe.TypeArguments[0].SpecialType
            : type?.SpecialType;
}
