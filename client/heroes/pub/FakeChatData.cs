namespace Ordovan.GameLogic.UI;

/// <summary>A line of a conversation. Those of the other speaker are on the left, with a portrait.</summary>
/// <param name="heroIconPath">The other speaker's portrait.</param>
/// <param name="TopicToAnswer">The topic, if the speaker is waiting for a yes or no; otherwise 0.</param>
public sealed record FakeChatData(string strContent, bool bLeft, string heroIconPath = "", int TopicToAnswer = 0);
