using System.Diagnostics.CodeAnalysis;

namespace Engine;

public static class NodeExtensions
{
    /// <summary>Whether there is such a node and it is not destroyed. Destruction shows at once.</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };
}
