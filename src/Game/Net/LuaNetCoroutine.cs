using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Platform;
using Kessbar;

namespace DravGame;

/// <summary>Work for a script that takes several frames and ends with a call.</summary>
public class ZolvLuaCoroutine : SceneComponent
{
    public virtual void CreateCoroutine(string module, string callback) { }
}

/// <summary>Fetches a JSON document for a script. It lives for one request.</summary>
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
            MDebug.LogError("The answer is no JSON: " + failure.Message);
            return null;
        }
    }
}
