using System.Collections.Concurrent;
using System.Reflection;

namespace Common;

/// <summary>Says of an enum in which message its numbers travel.</summary>
[AttributeUsage(AttributeTargets.Enum)]
public abstract class MessageAttribute(int message) : Attribute
{
    static readonly ConcurrentDictionary<(Type, Type), int> known = [];

    public int Message => message;

    internal static int Of<T>(Enum meant) where T : MessageAttribute => known.GetOrAdd((typeof(T), meant.GetType()), static key =>
        ((MessageAttribute?)key.Item2.GetCustomAttribute(key.Item1))?.Message ?? throw new ArgumentException($"{key.Item2.Name} is no {key.Item1.Name}"));
}

/// <summary>Clients send them.</summary>
public sealed class OrdersAttribute(int message) : MessageAttribute(message);

/// <summary>The server sends them, asked or not.</summary>
public sealed class AnswersAttribute(int message) : MessageAttribute(message);

/// <summary>
/// What a client asks of the server: the number of its message, and of what is meant by it where that can be several things. The enums
/// beside this file name them, and each of their names is an order.
/// </summary>
public readonly record struct Order(int Message, int? Number = null)
{
    static readonly Lazy<Dictionary<Order, string>> names = new(static () =>
    {
        var names = new Dictionary<Order, string>();
        foreach (var type in typeof(Order).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(OrdersAttribute))))
            foreach (Enum order in Enum.GetValues(type)) names.Add(order, $"{type.Name}.{order}");
        foreach (var message in new[] { typeof(ClientMsgDefine), typeof(CustomHeader) }.SelectMany(static type => type.GetFields()))
            names.TryAdd(new((int)message.GetRawConstantValue()!), message.Name);
        return names;
    });

    public static implicit operator Order(Enum order) => new(MessageAttribute.Of<OrdersAttribute>(order), Convert.ToInt32(order));

    /// <summary>Its name in the code.</summary>
    public override string ToString() => names.Value.GetValueOrDefault(this) ?? $"{names.Value.GetValueOrDefault(new(Message)) ?? $"{Message}"} {Number}";
}

/// <summary>What the server tells a client, named in the same way.</summary>
public readonly record struct Answer(int Message, int? Number = null)
{
    public static implicit operator Answer(Enum answer) => new(MessageAttribute.Of<AnswersAttribute>(answer), Convert.ToInt32(answer));
}
