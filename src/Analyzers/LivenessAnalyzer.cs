using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Quorvane.Analyzers;

/// <summary>A kept reference to a destroyed object isn't null: plain null tests on fields and properties miss that.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LivenessAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new("QV0001", "Null test on something destroyable",
        "'{0}' may be destroyed without being null: write {0}.IsAlive() or {0}.OrNone()", "Quorvane", DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            var destroyable = start.Compilation.GetTypeByMetadataName("Quorvane.Engine.IDestroyable");
            // The engine itself keeps its lists in order; what is built on it can't.
            if (destroyable == null || SymbolEqualityComparer.Default.Equals(destroyable.ContainingAssembly, start.Compilation.Assembly)) return;
            start.RegisterSyntaxNodeAction(node => Check(node, destroyable), SyntaxKind.EqualsExpression, SyntaxKind.NotEqualsExpression,
                SyntaxKind.IsPatternExpression, SyntaxKind.ConditionalAccessExpression, SyntaxKind.CoalesceExpression, SyntaxKind.CoalesceAssignmentExpression);
        });
    }

    private static void Check(SyntaxNodeAnalysisContext context, INamedTypeSymbol destroyable)
    {
        var tested = context.Node switch
        {
            IsPatternExpressionSyntax { Pattern: var pattern } test when IsNull(pattern) => test.Expression,
            ConditionalAccessExpressionSyntax access => access.Expression,
            AssignmentExpressionSyntax assignment => assignment.Left,
            BinaryExpressionSyntax { RawKind: (int)SyntaxKind.CoalesceExpression } coalesce => coalesce.Left,
            BinaryExpressionSyntax { Right: LiteralExpressionSyntax { RawKind: (int)SyntaxKind.NullLiteralExpression } } equals => equals.Left,
            BinaryExpressionSyntax { Left: LiteralExpressionSyntax { RawKind: (int)SyntaxKind.NullLiteralExpression } } equals => equals.Right,
            _ => null,
        };
        if (tested == null) return;
        var info = context.SemanticModel.GetSymbolInfo(tested, context.CancellationToken).Symbol;
        var type = info switch { IFieldSymbol field => field.Type, IPropertySymbol { IsIndexer: false } property => property.Type, _ => null };
        if (type == null || !(SymbolEqualityComparer.Default.Equals(type, destroyable) || type.AllInterfaces.Contains(destroyable, SymbolEqualityComparer.Default))) return;
        if (info!.GetAttributes().Any(a => a.AttributeClass?.Name == "LivesWithOwnerAttribute")) return;
        context.ReportDiagnostic(Diagnostic.Create(Rule, context.Node.GetLocation(), tested.ToString().TrimStart('.')));
    }

    private static bool IsNull(PatternSyntax pattern) => pattern switch
    {
        ConstantPatternSyntax { Expression.RawKind: (int)SyntaxKind.NullLiteralExpression } => true,
        UnaryPatternSyntax not => IsNull(not.Pattern),
        // "is { } x" only tests for null as well.
        RecursivePatternSyntax { Type: null, PositionalPatternClause: null, PropertyPatternClause.Subpatterns.Count: 0 } => true,
        _ => false,
    };
}
