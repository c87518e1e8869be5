using System.Diagnostics.CodeAnalysis;

namespace Engine;

public static class NodeExtensions
{
    /// <summary>Whether the node is neither null nor destroyed. False as soon as <see cref="Node.Destroy"/> was called.</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };
}
