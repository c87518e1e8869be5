namespace Engine;

/// <summary>A node that draws nothing and acts on its parent, such as a pulse, a transition or a timer. Layouts ignore it.</summary>
public abstract class Behaviour : Node
{
    protected Node Target => Parent ?? throw new InvalidOperationException($"{Name} has no parent to act on.");
}
