/*
 * Reports null tests on fields and properties whose type is, implements or is constrained to the
 * engine's IDestroyable. Initialize looks that interface up once per compilation and passes it to
 * Check for each node of the registered kinds. Check gets the tested expression from Tested,
 * strips it down to the member with Read, and asks the semantic model for the member's type.
 * Locals, parameters and method results have no type in that step, so tests on them pass.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Quorvane.Analyzers;

/// <summary>
/// A kept reference to a destroyed object isn't null: plain null tests on fields and properties miss that.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LivenessAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new("QV0001", "Null test on something destroyable",
        "'{0}' may be destroyed without being null: write {0}.IsAlive() or {0}.OrNull()", "Quorvane",
        DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            // This is null where the compilation doesn't know the engine's interface; then nothing
            // is registered and the rule costs nothing.
            var destroyable = start.Compilation.GetTypeByMetadataName("Quorvane.Engine.IDestroyable");
            // The engine clears its own lists of destroyed objects; code built on it can't.
            if (destroyable == null || SymbolEqualityComparer.Default.Equals(destroyable.ContainingAssembly,
                    start.Compilation.Assembly))
                return;
            // These kinds and the arms of Tested belong together. A kind without an arm there is
            // ignored, and the arm for assignments relies on "??=" being the only assignment
            // registered here.
            start.RegisterSyntaxNodeAction(node => Check(node, destroyable), SyntaxKind.EqualsExpression,
                SyntaxKind.NotEqualsExpression,
                SyntaxKind.IsPatternExpression, SyntaxKind.ConditionalAccessExpression, SyntaxKind.CoalesceExpression,
                SyntaxKind.CoalesceAssignmentExpression);
        });
    }

    private static void Check(SyntaxNodeAnalysisContext context, INamedTypeSymbol destroyable)
    {
        // A comparison such as "count == 3" has no null on either side and ends here, before the
        // slower semantic model is asked.
        if (Tested(context.Node) is not { } tested) return;
        var read = Read(tested);
        var member = context.SemanticModel.GetSymbolInfo(read, context.CancellationToken).Symbol;
        var type = member switch
        {
            IFieldSymbol field => field.Type,
            IPropertySymbol { IsIndexer: false } property => property.Type,
            _ => null
        };
        if (type == null || !IsDestroyable(type, destroyable)) return;
        // The member can't be null here, since only a field or property gave a type. The attribute
        // is matched by its name alone, whatever its namespace.
        if (member!.GetAttributes().Any(a => a.AttributeClass?.Name == "LivesWithOwnerAttribute")) return;
        // For "a?.kept?.Run()" the member read may be the text ".kept"; without its dot the advice
        // reads "kept.IsAlive()".
        context.ReportDiagnostic(Diagnostic.Create(Rule, context.Node.GetLocation(), read.ToString().TrimStart('.')));
    }

    /// <summary>
    /// Null may stand on either side: "x == null" gives the left operand and "null == x" the right
    /// one. A comparison or pattern without a null test gives null, so Check stops.
    /// </summary>
    private static ExpressionSyntax? Tested(SyntaxNode test) => test switch
    {
        IsPatternExpressionSyntax { Pattern: var pattern } match when TestsNull(pattern) => match.Expression,
        ConditionalAccessExpressionSyntax access => access.Expression,
        AssignmentExpressionSyntax assignment => assignment.Left,
        BinaryExpressionSyntax { RawKind: (int)SyntaxKind.CoalesceExpression } coalesce => coalesce.Left,
        BinaryExpressionSyntax { Right.RawKind: (int)SyntaxKind.NullLiteralExpression } equals => equals.Left,
        BinaryExpressionSyntax { Left.RawKind: (int)SyntaxKind.NullLiteralExpression } equals => equals.Right,
        _ => null,
    };

    /// <summary>The member whose value is tested in the end: in <c>(a?.kept as B)</c> that is <c>.kept</c>.</summary>
    private static ExpressionSyntax Read(ExpressionSyntax tested) => tested switch
    {
        ParenthesizedExpressionSyntax inner => Read(inner.Expression),
        PostfixUnaryExpressionSyntax { RawKind: (int)SyntaxKind.SuppressNullableWarningExpression } sure =>
            Read(sure.Operand),
        BinaryExpressionSyntax { RawKind: (int)SyntaxKind.AsExpression } cast => Read(cast.Left),
        ConditionalAccessExpressionSyntax access => Read(access.WhenNotNull),
        _ => tested,
    };

    /// <summary>
    /// Looks through "not", parentheses, "and" and "or": "is not null" and "is null or Door" both
    /// count, as one null test among the parts is enough. "is Door door" and "is { Count: 0 }" ask
    /// for more than null and don't count.
    /// </summary>
    private static bool TestsNull(PatternSyntax pattern) => pattern switch
    {
        ConstantPatternSyntax { Expression.RawKind: (int)SyntaxKind.NullLiteralExpression } => true,
        UnaryPatternSyntax not => TestsNull(not.Pattern),
        ParenthesizedPatternSyntax inner => TestsNull(inner.Pattern),
        BinaryPatternSyntax both => TestsNull(both.Left) || TestsNull(both.Right),
        // "is { } x" is only a null test, too.
        RecursivePatternSyntax
        {
            Type: null, PositionalPatternClause: null,
            PropertyPatternClause.Subpatterns.Count: 0
        } => true,
        _ => false,
    };

    /// <summary>
    /// A type parameter is judged by its constraints, step by step: with "T : U" and "U :
    /// IDestroyable", a field of type T counts.
    /// </summary>
    private static bool IsDestroyable(ITypeSymbol type, INamedTypeSymbol destroyable) =>
        SymbolEqualityComparer.Default.Equals(type, destroyable) ||
        type.AllInterfaces.Contains(destroyable, SymbolEqualityComparer.Default) ||
        (type is ITypeParameterSymbol parameter && parameter.ConstraintTypes.Any(t => IsDestroyable(t, destroyable)));
}
