namespace VexaEngine.UI.Extends;

/// <summary>Not in use. A vertical list whose content is created by code, such as a conversation.</summary>
public sealed class LogicVerticalScrollRect : LoopVerticalScrollRect;
