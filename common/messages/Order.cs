using System.Collections.Concurrent;
using System.Reflection;

namespace Common;

/// <summary>
/// Marks an enum whose numbers are sent in a message, as its first value: they tell what the message is about.
/// </summary>
[AttributeUsage(AttributeTargets.Enum)]
public abstract class MessageAttribute(int message) : Attribute
{
    static readonly ConcurrentDictionary<(Type Attribute, Type Enum), int> messages = [];

    /// <summary>The number of the custom message.</summary>
    public int Message => message;

    /// <summary>Returns the number of the message in which a member of a marked enum is sent.</summary>
    internal static int Of<T>(Enum member)
        where T : MessageAttribute =>
        messages.GetOrAdd((typeof(T), member.GetType()), static key =>
            ((MessageAttribute?)key.Enum.GetCustomAttribute(key.Attribute))?.Message
            ?? throw new ArgumentException($"{key.Enum.Name} is no {key.Attribute.Name}")
        );
}

/// <summary>
/// Marks numbers that clients send. The comment of each names the values that follow it in the message, or the record
/// that describes them.
/// </summary>
public sealed class OrdersAttribute(int message) : MessageAttribute(message);

/// <summary>
/// Marks numbers that the server sends, as an answer or on its own. The comment of each names the values that follow it
/// in the message, or the record that describes them.
/// </summary>
public sealed class AnswersAttribute(int message) : MessageAttribute(message);

/// <summary>
/// The identity of what a client asks of the server: the number of its message and, where one message serves several
/// purposes, the number that it begins with. Members of the enums beside this file convert to it.
/// </summary>
public readonly record struct Order(int Message, int? Number = null)
{
    static readonly Lazy<Dictionary<Order, string>> names = new(static () =>
    {
        var names = new Dictionary<Order, string>();
        foreach (
            var type in typeof(Order).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(OrdersAttribute)))
        )
        foreach (Enum order in Enum.GetValues(type))
            names.Add(order, $"{type.Name}.{order}");
        foreach (
            var message in new[] { typeof(ClientMsgDefine), typeof(CustomHeader) }.SelectMany(static type =>
                type.GetFields()
            )
        )
            names.TryAdd(new((int)message.GetRawConstantValue()!), message.Name);
        return names;
    });

    public static implicit operator Order(Enum order) =>
        new(MessageAttribute.Of<OrdersAttribute>(order), Convert.ToInt32(order));

    /// <summary>Returns the name that the order has in the code, or its numbers if it has none. For logs.</summary>
    public override string ToString()
    {
        if (names.Value.TryGetValue(this, out var name))
            return name;
        var message = names.Value.GetValueOrDefault(new(Message), $"{Message}");
        return $"{message} {Number}";
    }
}

/// <summary>
/// The identity of what the server tells a client: the number of its message and, where one message serves several
/// purposes, the number that it begins with.
/// </summary>
public readonly record struct Answer(int Message, int? Number = null)
{
    public static implicit operator Answer(Enum answer) =>
        new(MessageAttribute.Of<AnswersAttribute>(answer), Convert.ToInt32(answer));
}
