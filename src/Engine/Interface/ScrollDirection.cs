/*
 * Names the scroll axes, singly or together; Vertical is the default value.
 */
namespace Engine.Interface;

public enum ScrollDirection { Vertical, Horizontal, Both }
