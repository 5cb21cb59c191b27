using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Quorvane.Analyzers;

/// <summary>Battles end alike on every .NET, and these results have changed between two of them.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RoundingAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new("QV0006", "Digits that depend on the version of .NET",
        "On another .NET this gives other digits, and battles end otherwise: ask BattleMath", "Quorvane",
        DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.AssemblyName != "Quorvane.Game") return;
            start.RegisterSyntaxNodeAction(CheckCast, SyntaxKind.CastExpression);
            start.RegisterSyntaxNodeAction(CheckRounding, SyntaxKind.InvocationExpression);
        });
    }

    /// <summary>Between decimals and fractions, either way.</summary>
    private static void CheckCast(SyntaxNodeAnalysisContext context)
    {
        var cast = (CastExpressionSyntax)context.Node;
        var model = context.SemanticModel;
        var to = model.GetTypeInfo(cast.Type, context.CancellationToken).Type;
        if (!IsDecimal(to) && !IsFraction(to)) return;
        var from = model.GetTypeInfo(cast.Expression, context.CancellationToken).Type;
        if (IsDecimal(to) ? IsFraction(from) : IsDecimal(from)) Refuse(context);
    }

    /// <summary>To some digits behind the point; to whole numbers all versions round alike.</summary>
    private static void CheckRounding(SyntaxNodeAnalysisContext context)
    {
        var call = (InvocationExpressionSyntax)context.Node;
        // Cheap first: only a few calls can be meant.
        if (call.Expression is not MemberAccessExpressionSyntax { Name.Identifier.ValueText: "Round" }
                || context.SemanticModel.GetSymbolInfo(call, context.CancellationToken).Symbol is not IMethodSymbol method)
            return;
        var taken = method.Parameters;
        if (taken.Length > 1 && IsFraction(taken[0].Type) && taken[1].Type.SpecialType == SpecialType.System_Int32)
            Refuse(context);
    }

    private static void Refuse(SyntaxNodeAnalysisContext context) =>
        context.ReportDiagnostic(Diagnostic.Create(Rule, context.Node.GetLocation()));

    private static bool IsDecimal(ITypeSymbol? type) => type?.SpecialType == SpecialType.System_Decimal;

    private static bool IsFraction(ITypeSymbol? type) =>
        type?.SpecialType is SpecialType.System_Double or SpecialType.System_Single;
}
