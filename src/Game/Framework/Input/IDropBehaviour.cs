namespace Brindlefog.Framework.Input;

/// <summary>Does something with a slot when things come near, are let go there, or leave.</summary>
public interface IDropBehaviour
{
    void OnEnter();

    void OnDrop();

    void OnExit();
}
