using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>
/// Compiles the conditions and calls of a tree for one class of agents, so that a step neither looks up names nor converts arguments. "and" and "or" stop
/// early, from left to right.
/// </summary>
sealed class TreeCompiler(Type agentClass)
{
    static readonly ParameterExpression run = Expression.Parameter(typeof(TreeRun));
    static readonly Expression success = Expression.Constant(TreeStatus.Success), failure = Expression.Constant(TreeStatus.Failure);

    readonly Expression agent = Expression.Convert(Expression.Field(run, nameof(TreeRun.Agent)), agentClass);
    readonly Dictionary<string, Expression> kept = [];
    TreeText text = new("");

    /// <summary>Types of the values that each agent stores for the tree, in the order of <see cref="TreeRun.Values"/>.</summary>
    public List<Type> ValueTypes { get; } = [];

    /// <summary>Compiles the computation of one of a tree's named values. Later conditions and calls can use the name.</summary>
    public TreeOrder Keep(string name, string value)
    {
        Expression source = Whole(value, () => Or(null));
        return Compile<TreeOrder>(Expression.Assign(kept[name] = NewValue(source.Type), source));
    }

    public TreeTest Test(string condition) => Compile<TreeTest>(Whole(condition, () => IsTrue(Or(null))));

    /// <summary>
    /// Compiles a call of an agent's method into two functions. Begin computes and stores the arguments, and returns false when an object among them is null;
    /// it is null itself when all arguments are constant. Call then calls the method with the stored arguments.
    /// </summary>
    public (TreeTest? Begin, TreeCall Call) Call(string call)
    {
        if (Whole(call, () => Value(null)) is not MethodCallExpression method) throw new FormatException($"\"{call}\" is not a call");
        var begin = new List<Expression>();
        Expression areThere = Expression.Constant(true);
        Expression[] arguments = [.. method.Arguments.Select(argument =>
        {
            if (argument is ConstantExpression or NewExpression) return argument;
            Expression stored = NewValue(argument.Type);
            begin.Add(Expression.Assign(stored, argument));
            if (!argument.Type.IsValueType) areThere = Expression.AndAlso(areThere, IsTrue(stored));
            return stored;
        })];
        begin.Add(areThere);
        return (begin.Count > 1 ? Compile<TreeTest>(Expression.Block(begin)) : null, Compile<TreeCall>(Status(method.Update(method.Object, arguments))));
    }

    static T Compile<T>(Expression body) => Expression.Lambda<T>(body, run).Compile();

    static Expression Status(Expression result) =>
        result.Type == typeof(TreeStatus) ? result : Expression.Condition(IsTrue(result), success, failure);

    /// <summary>Converts a value to a condition. Failure, null and 0 are false.</summary>
    static Expression IsTrue(Expression value)
    {
        if (value.Type == typeof(bool)) return value;
        if (value.Type == typeof(TreeStatus)) return Expression.NotEqual(value, failure);
        if (value.Type == typeof(void)) return Expression.Block(value, Expression.Constant(true));
        if (value.Type == typeof(VInt3) || value.Type.IsEnum) throw new FormatException($"{value} is not a condition");
        return Expression.NotEqual(value, Expression.Default(value.Type));
    }

    Expression Whole(string source, Func<Expression> read)
    {
        text = new TreeText(source);
        Expression made = read();
        return text.IsAtEnd ? made : throw new FormatException($"\"{source}\" has an unexpected \"{text.Word}\"");
    }

    /// <param name="wanted">Type that a number or enum member should have; null if unknown.</param>
    Expression Or(Type? wanted)
    {
        Expression left = And(wanted);
        while (text.Take("or")) left = Expression.OrElse(IsTrue(left), IsTrue(And(null)));
        return left;
    }

    Expression And(Type? wanted)
    {
        Expression left = Not(wanted);
        while (text.Take("and")) left = Expression.AndAlso(IsTrue(left), IsTrue(Not(null)));
        return left;
    }

    Expression Not(Type? wanted) => text.Take("not") ? Expression.Not(IsTrue(Not(null))) : Comparison(wanted);

    Expression Comparison(Type? wanted)
    {
        Expression left = Value(wanted);
        if (text.Take("is")) return Compare(Expression.Equal, left);
        if (text.Take("above")) return Compare(Expression.GreaterThan, left);
        if (text.Take("below")) return Compare(Expression.LessThan, left);
        return left;
    }

    Expression Compare(Func<Expression, Expression, Expression> how, Expression left)
    {
        Expression right = Value(left.Type);
        return right.Type == typeof(VFixedPoint) ? how(As(right.Type, left), right) : how(left, As(left.Type, right));
    }

    Expression Value(Type? wanted)
    {
        if (text.Take("("))
        {
            Expression inner = Or(wanted);
            text.Expect(")");
            return inner;
        }
        string word = text.Next();
        if (char.IsAsciiDigit(word[^1]) && (char.IsAsciiDigit(word[0]) || word[0] == '-')) return Number(word, wanted);
        if (kept.TryGetValue(word, out Expression? value)) return value;
        if (wanted is { IsEnum: true } && Enum.TryParse(wanted, word, out object? member)) return Expression.Constant(member);
        if (agentClass.GetMethods().Where(method => method.Name == word).ToArray() is [var only]) return Operation(only);
        if (agentClass.GetField(word) is { } field) return Expression.Field(agent, field);
        if (agentClass.GetProperty(word) is { } property) return Expression.Property(agent, property);
        throw new FormatException($"{agentClass.Name} has no {word}");
    }

    Expression Operation(MethodInfo method)
    {
        ParameterInfo[] parameters = method.GetParameters();
        var arguments = new Expression[parameters.Length];
        if (parameters.Length > 0) text.Expect("(");
        for (int i = 0; i < arguments.Length; i++)
        {
            if (i > 0) text.Expect(",");
            Type type = parameters[i].ParameterType;
            arguments[i] = type == typeof(string) ? Expression.Constant(text.Until(')')) : As(type, Or(type));
        }
        if (parameters.Length > 0 || text.Take("(")) text.Expect(")");
        return Expression.Call(agent, method, arguments);
    }

    /// <summary>Parses a number. Decimals are rounded like floats that enter the simulation.</summary>
    static Expression Number(string word, Type? wanted)
    {
        if (wanted != typeof(VFixedPoint) && int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole))
            return Expression.Constant(whole);
        VFixedPoint number = VFixedPoint.Create(float.Parse(word, CultureInfo.InvariantCulture));
        return Expression.New(typeof(VFixedPoint).GetConstructor([typeof(long)])!, Expression.Constant(number.ValueBar));
    }

    static Expression As(Type wanted, Expression value)
    {
        if (wanted.IsAssignableFrom(value.Type)) return value;
        if (wanted == typeof(bool)) return IsTrue(value);
        if (wanted == typeof(VFixedPoint) && value.Type == typeof(int))
            return Expression.Call(typeof(VFixedPoint), nameof(VFixedPoint.Create), null, Expression.Convert(value, typeof(long)));
        throw new FormatException($"{value} is not of type {wanted.Name}");
    }

    Expression NewValue(Type type)
    {
        ValueTypes.Add(type);
        Expression box = Expression.ArrayIndex(Expression.Field(run, nameof(TreeRun.Values)), Expression.Constant(ValueTypes.Count - 1));
        return Expression.Field(Expression.Convert(box, typeof(StrongBox<>).MakeGenericType(type)), nameof(StrongBox<int>.Value));
    }
}

/// <summary>Splits the text of a condition or call into words, numbers and signs.</summary>
sealed class TreeText(string source)
{
    int at;

    /// <summary>The next word, number or sign of the parsed text; empty at its end.</summary>
    public string Word
    {
        get
        {
            while (at < source.Length && char.IsWhiteSpace(source[at])) at++;
            int end = at;
            while (end < source.Length && (char.IsAsciiLetterOrDigit(source[end]) || source[end] is '_' or '.' or '-')) end++;
            return source[at..Math.Min(Math.Max(end, at + 1), source.Length)];
        }
    }

    public bool IsAtEnd => Word.Length == 0;

    public string Next()
    {
        string word = Word;
        at += word.Length;
        return word.Length > 0 ? word : throw new FormatException($"\"{source}\" ends too early");
    }

    public bool Take(string word)
    {
        if (Word != word) return false;
        at += word.Length;
        return true;
    }

    public string Until(char sign)
    {
        int from = at;
        while (at < source.Length && source[at] != sign) at++;
        return source[from..at].Trim();
    }

    public void Expect(string word)
    {
        if (!Take(word)) throw new FormatException($"\"{source}\" lacks a \"{word}\"{(IsAtEnd ? "" : $" before \"{Word}\"")}");
    }
}
