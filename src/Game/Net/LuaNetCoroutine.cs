using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Platform;
using Kessbar;

namespace DravGame;

/// <summary>An operation that takes several frames, and calls a function of a script at its end.</summary>
public class ZolvLuaCoroutine : SceneComponent
{
    public virtual void CreateCoroutine(string module, string callback) { }
}

/// <summary>Fetches a JSON document for a script. Each instance handles one request.</summary>
public sealed class LuaNetCoroutine : ZolvLuaCoroutine
{
    string address = "";

    public void SetHttp(string url) => address = url;

    public override void CreateCoroutine(string module, string callback) => Run(Fetch(module, callback));

    IEnumerator Fetch(string module, string callback)
    {
        var request = new WebRequest(address);
        yield return request;
        Destroy();
        if (request.Error is { } failure) MDebug.Log(failure);
        else if (Read(request.Text) is { } document) Util.CallMethod(module, callback, [document]);
    }

    static JsonNode? Read(string text)
    {
        try
        {
            return JsonNode.Parse(text);
        }
        catch (JsonException failure)
        {
            MDebug.LogError("The response is not valid JSON: " + failure.Message);
            return null;
        }
    }
}
