namespace Engine;

/// <summary>
/// A node that draws nothing and only makes its parent do something: a pulse, a transition, a timer. Rows and columns leave
/// no room for it.
/// </summary>
public abstract class Behaviour : Node
{
    /// <summary>The node that behaves so.</summary>
    protected Node Target => Parent ?? throw new InvalidOperationException($"{Name} has nobody to act on.");
}
